// What the passes of a painted image share.
uniform vec4 dab;           // the size in percent of the image's height and its variation, the opacity, the variation of the colour
uniform vec4 placing;       // how much dabs follow edges, how far they are scattered and how far they drift; the number of the frame
uniform vec4 ground;        // how much of the canvas shows, the light on thick paint, the brightness of the ground; 1 for bare canvas
uniform vec4 pictureSize;   // in pixels
uniform sampler2D input0;
uniform sampler2D input1;
uniform sampler2D input2;

float Luminance(vec3 color) { return dot(color, vec3(0.299, 0.587, 0.114)); }
