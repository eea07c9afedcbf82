#pragma once

namespace game {

class CameraCommands;
class Dialogs;
class ModeSwitch;
class ServiceContainer;
class ViewSwitches;

/// What each controller gets. All of it must outlive the controllers.
struct ControllerParts {
    ServiceContainer& context;
    Dialogs& dialogs;
    ModeSwitch& modes;
    ViewSwitches& switches;
    CameraCommands& camera;
};

}
