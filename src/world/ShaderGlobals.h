#pragma once
#include "engine/assets/ShaderIds.h"

/// The values that the world publishes to every shader. `include/World.glsl` declares and explains them.
namespace game::ShaderGlobals {

using engine::PropertyId;

// From the world manager.
inline const PropertyId WorldTime = "worldTime";
inline const PropertyId WaterNoise = "waterNoise";
inline const PropertyId WaveNormals = "waveNormals";

// The volume of the host that is shown.
inline const PropertyId VolumeMin = "volumeMin";
inline const PropertyId VolumeMax = "volumeMax";
inline const PropertyId VolumeMaxOpenTop = "volumeMaxOpenTop";
inline const PropertyId VolumeSize = "volumeSize";
inline const PropertyId SurfaceHeight = "surfaceHeight";
inline const PropertyId FootprintAspect = "footprintAspect";
inline const PropertyId FootprintOrigin = "footprintOrigin";
inline const PropertyId FootprintSize = "footprintSize";
inline const PropertyId WaterMin = "waterMin";
inline const PropertyId WaterSize = "waterSize";
inline const PropertyId WaterLimit = "waterLimit";

// The look of a dive site's water.
inline const PropertyId ClearDistance = "clearDistance";
inline const PropertyId FogDistance = "fogDistance";
inline const PropertyId WaterAbsorption = "waterAbsorption";
inline const PropertyId UpperWaterColour = "upperWaterColour";
inline const PropertyId LowerWaterColour = "lowerWaterColour";
inline const PropertyId ShaftStrength = "shaftStrength";

// The host's lamps.
inline const PropertyId LightShapes = "lightShapes";
inline const PropertyId LightColours = "lightColours";
inline const PropertyId LightCount = "lightCount";
inline const PropertyId LightNormaliser = "lightNormaliser";
inline const PropertyId Daylight = "daylight";
inline const PropertyId CausticsTexture = "causticsTexture";

// The host's contents, seen from above.
inline const PropertyId DepthMapTexture = "depthMapTexture";
inline const PropertyId ShadowMapTexture = "shadowMapTexture";
inline const PropertyId DepthMapMin = "depthMapMin";
inline const PropertyId DepthMapSize = "depthMapSize";
inline const PropertyId DepthMapScale = "depthMapScale";
inline const PropertyId DepthMapDetail = "depthMapDetail";
inline const PropertyId DepthMapShading = "depthMapShading";

// The ground, seen from above.
inline const PropertyId FirstGroundMap = "firstGroundMap";
inline const PropertyId SecondGroundMap = "secondGroundMap";
inline const PropertyId GroundDepthMap = "groundDepthMap";
inline const PropertyId GroundMin = "groundMin";
inline const PropertyId GroundMax = "groundMax";
inline const PropertyId GroundSize = "groundSize";
inline const PropertyId GroundBlendHeight = "groundBlendHeight";

// What the tank stands on, and the room around it.
inline const PropertyId TankFoot = "tankFoot";
inline const PropertyId RoomProbe = "roomProbe";
inline const PropertyId RoomMin = "roomMin";
inline const PropertyId RoomMax = "roomMax";
inline const PropertyId ToWindow = "toWindow";

// While a reflection is rendered.
inline const PropertyId ReflectionPlane = "reflectionPlane";

}
