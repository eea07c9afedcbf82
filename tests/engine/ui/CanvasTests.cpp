#include "support/InterfaceTest.h"

using namespace engine;

namespace {}
