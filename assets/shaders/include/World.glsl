// What the world publishes to every shader; `world/ShaderGlobals.h` has the names. In a scene without a world all of it is zero.
uniform vec4 worldTime;          // seconds times 1/20, 1, 2 and 3; stands still while the world is paused
uniform sampler2D waterNoise;    // four smooth noises around one half, from coarse in red to fine in alpha; repeats
uniform sampler2D waveNormals;   // small waves: the normal in rgb (z is up, from 0 to 1), the height in alpha; repeats

// The volume of the host that is shown. It is a little smaller than a tank's glass, and has no limits in open water.
uniform vec4 volumeMin;
uniform vec4 volumeMax;
uniform vec4 volumeMaxOpenTop;
uniform vec4 volumeSize;
uniform float surfaceHeight;     // about ten million while no host is shown
uniform vec4 footprintOrigin;    // x and z of the volume, in x and y
uniform vec4 footprintSize;
uniform float footprintAspect;
uniform vec4 waterMin;           // the exact box of the water
uniform vec4 waterSize;
uniform float waterLimit;        // the largest float, once a host has been shown

// The look of a dive site's water.
uniform float clearDistance;     // up to here the water hides nothing
uniform float fogDistance;       // over this further distance it comes to hide everything
uniform vec4 waterAbsorption;    // per unit of the view's way, for red, green and blue
uniform vec4 upperWaterColour;   // of endless water, looking up and looking down
uniform vec4 lowerWaterColour;
uniform float shaftStrength;

// The host's lamps. Without any, the scene light is the same everywhere.
uniform vec4 lightShapes[4];     // x and z of the lamp, its radius, and how much wider its cone is at the floor
uniform vec4 lightColours[4];    // alpha is the lamp's share of the scene light
uniform float lightCount;
uniform float lightNormaliser;   // the share of the scene light that falls outside the cones
uniform float daylight;          // what the room sends into the tank; 0 at night
uniform sampler2D causticsTexture;   // the moving net of light, drawn by `water/Caustics`; repeats

// Creatures and items from straight above: 0 at the top of the water's box, 1 at its floor.
uniform sampler2D depthMapTexture;
uniform sampler2D shadowMapTexture;   // the same, blurred by `water/Shadows`, which says what is in it
uniform vec4 depthMapMin;        // the box that the map covers at a dive site; in a tank it covers the water's box
uniform vec4 depthMapSize;
uniform float depthMapScale;
uniform float depthMapDetail;    // how soft shadows are
uniform float depthMapShading;   // how dark a shadow is

// The ground from straight above, and the box that its maps cover.
uniform sampler2D firstGroundMap;    // its unlit colours
uniform sampler2D secondGroundMap;   // its normals in the world, from 0 to 1
uniform sampler2D groundDepthMap;    // 0 at the top of the box, 1 at its floor
uniform vec4 groundMin;
uniform vec4 groundMax;
uniform vec4 groundSize;
uniform float groundBlendHeight;   // the share of the box's height over which things blend into the ground

uniform float tankFoot;          // the height of what the tank stands on, or its base

// The room in which the tank stands, seen from the tank's centre, and the box of its walls. Without a room the box has no size.
uniform samplerCube roomProbe;
uniform vec4 roomMin;
uniform vec4 roomMax;
uniform vec4 toWindow;           // the direction from which most of the room's light comes by day

uniform vec4 reflectionPlane;    // the normal of the mirror whose picture is being drawn

// False in portraits, and wherever there is no world.
bool IsHostShown() { return waterLimit > 0.0 && surfaceHeight < 1e6; }

// Whether a point is in the host's volume or on its glass.
bool IsInVolume(vec3 point) { return all(greaterThan(point, volumeMin.xyz - 0.3)) && all(lessThan(point, volumeMax.xyz + 0.3)); }

// How far a point lies below the surface; 0 above it, and without a host.
float WaterDepthOf(vec3 point) { return IsHostShown() ? max(surfaceHeight - point.y, 0.0) : 0.0; }
