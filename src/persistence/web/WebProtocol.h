#pragma once

/// The members that every response of the web service has.
namespace game::WebProtocol {

inline constexpr auto StatusKey = "status";
inline constexpr auto MessageKey = "message";       ///< describes the error
inline constexpr auto SignatureKey = "signature";   ///< proves that the sender knows the secret
inline constexpr auto SuccessStatus = "ok";         ///< any other status is an error code

}
