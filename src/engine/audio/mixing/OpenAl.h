#pragma once
// OpenAL with the extensions of OpenAL Soft. No header includes it.
#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
