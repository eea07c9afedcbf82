#pragma once

/// What the web service and the game have agreed on: the members of every answer.
namespace game::WebProtocol {

inline constexpr auto StatusKey = "status";
inline constexpr auto MessageKey = "message";       ///< says what went wrong
inline constexpr auto SignatureKey = "signature";   ///< proves that the answer comes from somebody who knows the secret
inline constexpr auto SuccessStatus = "ok";         ///< any other status is an error's number

}
