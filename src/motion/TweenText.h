#pragma once
#include <string_view>

/// The words of tween tables. One word may be a key, a kind and a method. Keys are lower case.
namespace game::TweenText {

using Word = std::string_view;

// Written by the operation that starts the tween.
inline constexpr Word Id = "id", Target = "target", Type = "type", Method = "method";

// Keys of every tween.
inline constexpr Word Name = "name";
inline constexpr Word Time = "time";     ///< seconds of one run
inline constexpr Word Speed = "speed";   ///< units or degrees a second; replaces the time where a kind has a distance
inline constexpr Word Delay = "delay";   ///< seconds before the first run and before every repeat
inline constexpr Word EaseType = "easetype", LoopType = "looptype";
inline constexpr Word RealTime = "realtime";   ///< the run ignores the time scale

// Callbacks: the name of a message, the object that receives it and its argument.
inline constexpr Word OnStart = "onstart", OnStartTarget = "onstarttarget", OnStartParams = "onstartparams";
inline constexpr Word OnUpdate = "onupdate", OnUpdateTarget = "onupdatetarget";
inline constexpr Word UpdateValue = "onupdateparams";   ///< value tweens keep their current value here
inline constexpr Word OnComplete = "oncomplete", OnCompleteTarget = "oncompletetarget", OnCompleteParams = "oncompleteparams";
inline constexpr Word IsChild = "ischild";   ///< with any value: the tween sends no callback

// Poses.
inline constexpr Word Position = "position", Rotation = "rotation", Scale = "scale", Amount = "amount";
inline constexpr Word X = "x", Y = "y", Z = "z";
inline constexpr Word IsLocal = "islocal";   ///< positions and angles are relative to the parent
inline constexpr Word Space = "space";       ///< the axes of relative moves and turns

// Paths and looking.
inline constexpr Word Path = "path";
inline constexpr Word LeadIn = "leadin";       ///< false: the object jumps to the path's first point
inline constexpr Word FacePath = "facepath";   ///< the object turns to where it is going
inline constexpr Word FaceLead = "facelead";   ///< how far it looks ahead, as a fraction of the run
inline constexpr Word FacingTarget = "facingtarget", LookTime = "looktime", Up = "up";
inline constexpr Word Axis = "axis";   ///< `X`, `Y` or `Z`: the only angle that turns

// Colours, sounds and plain values.
inline constexpr Word Colour = "colour", Red = "r", Green = "g", Blue = "b", AlphaChannel = "a", Alpha = "alpha";
inline constexpr Word ColourProperty = "colourproperty", IncludeChildren = "includechildren";
inline constexpr Word AudioSource = "audiosource", AudioClip = "audioclip", Volume = "volume", Pitch = "pitch";
inline constexpr Word From = "from", To = "to";

// Kinds and methods that are no keys.
inline constexpr Word Move = "move", Rotate = "rotate", Look = "look", Shake = "shake", Punch = "punch";
inline constexpr Word Audio = "audio", OneShotSound = "oneshotsound", Value = "value";
inline constexpr Word By = "by", Add = "add";
inline constexpr Word Float = "float", Vector2 = "vector2", Vector3 = "vector3", Rect = "rect";

// What the log says.
inline constexpr auto OddArgsMessage = "A tween's arguments must be pairs of a key and a value.";
inline constexpr auto CallbackTypeMessage = "A tween's callback must be the name of a message.";
inline constexpr auto UnknownChoiceMessage = "A tween takes the default for an unknown value of: ";
inline constexpr auto ShortPathMessage = "A tween's path needs at least two points.";
inline constexpr auto NoFacingTargetMessage = "A look tween needs a facing target.";
inline constexpr auto NoFacingTargetUpdateMessage = "A look update needs a facing target.";
inline constexpr auto NoAudioSourceMessage = "An audio tween needs an audio source.";
inline constexpr auto NoAudioSourceFromMessage = "An audio tween from given values needs an audio source.";
inline constexpr auto NoAudioSourceUpdateMessage = "An audio update needs an audio source.";
inline constexpr auto ValueKeysMessage = "A value tween needs an update callback, a start and an end.";
inline constexpr auto ValueTypeMessage = "A value tween takes numbers, vectors, rectangles or colours.";
inline constexpr auto LineDrawMessage = "Debug drawing of lines is not available.";
inline constexpr auto PathDrawMessage = "Debug drawing of paths is not available.";

}
