#include "world/glass/ShellLayout.h"

namespace game {

using namespace engine;

ShellLayout ShellLayout::Around(const Bounds& volume, float thickness) {
    // The faces of the water, and those of the glass around it.
    auto left = volume.Min().x;
    auto right = volume.Max().x;
    auto floor = volume.Min().y;
    auto top = volume.Max().y;
    auto front = volume.Min().z;
    auto back = volume.Max().z;
    auto outLeft = left - thickness;
    auto outRight = right + thickness;
    auto outFloor = floor - thickness;
    auto outFront = front - thickness;
    auto outBack = back + thickness;

    // The side panes stand between the front and the back pane. Their back ends stop short, so as not to flicker with a background.
    // clang-format off
    return {
        .outerPanes = {{
            {"Front pane",  {outLeft,  floor,    outFront}, {outRight, top,      outFront}, Vector3::back},
            {"Back pane",   {outLeft,  floor,    outBack},  {outRight, top,      outBack},  Vector3::forward},
            {"Left pane",   {outLeft,  floor,    front},    {outLeft,  top,      back},     Vector3::left},
            {"Right pane",  {outRight, floor,    front},    {outRight, top,      back},     Vector3::right},
            {"Bottom pane", {outLeft,  outFloor, outFront}, {outRight, outFloor, outBack},  Vector3::down},
        }},
        .wallPanels = {{
            {"Front wall", {outLeft, floor, front}, {outRight, top, front}, Vector3::forward},
            {"Back wall",  {outLeft, floor, back},  {outRight, top, back},  Vector3::back},
            {"Left wall",  {left,    floor, front}, {left,     top, back},  Vector3::right},
            {"Right wall", {right,   floor, front}, {right,    top, back},  Vector3::left},
        }},
        .edgeStrips = {{
            {"Front pane, left end",  {outLeft,  floor,    outFront},     {outLeft,  top,   front},        Vector3::left},
            {"Front pane, right end", {outRight, floor,    outFront},     {outRight, top,   front},        Vector3::right},
            {"Back pane, left end",   {outLeft,  floor,    back},         {outLeft,  top,   outBack},      Vector3::left},
            {"Back pane, right end",  {outRight, floor,    back},         {outRight, top,   outBack},      Vector3::right},
            {"Left pane, front end",  {outLeft,  floor,    front},        {left,     top,   front},        Vector3::back},
            {"Left pane, back end",   {outLeft,  floor,    back - 0.02f}, {left,     top,   back - 0.01f}, Vector3::forward},
            {"Right pane, front end", {right,    floor,    front},        {outRight, top,   front},        Vector3::back},
            {"Right pane, back end",  {right,    floor,    back - 0.02f}, {outRight, top,   back - 0.01f}, Vector3::forward},
            {"Front pane, top",       {outLeft,  top,      outFront},     {outRight, top,   front},        Vector3::up},
            {"Back pane, top",        {outLeft,  top,      back},         {outRight, top,   outBack},      Vector3::up},
            {"Left pane, top",        {outLeft,  top,      front},        {left,     top,   back},         Vector3::up},
            {"Right pane, top",       {right,    top,      front},        {outRight, top,   back},         Vector3::up},
            {"Front pane, bottom",    {outLeft,  floor,    outFront},     {outRight, floor, front},        Vector3::up,      Vector3::down},
            {"Back pane, bottom",     {outLeft,  floor,    back},         {outRight, floor, outBack},      Vector3::up,      Vector3::down},
            {"Left pane, bottom",     {outLeft,  floor,    front},        {left,     floor, back},         Vector3::up,      Vector3::down},
            {"Right pane, bottom",    {right,    floor,    front},        {outRight, floor, back},         Vector3::up,      Vector3::down},
            {"Bottom pane, front",    {outLeft,  outFloor, outFront},     {outRight, floor, outFront},     Vector3::back,    Vector3::forward},
            {"Bottom pane, back",     {outLeft,  outFloor, outBack},      {outRight, floor, outBack},      Vector3::forward, Vector3::back},
            {"Bottom pane, left",     {outLeft,  outFloor, outFront},     {outLeft,  floor, outBack},      Vector3::left},
            {"Bottom pane, right",    {outRight, outFloor, outFront},     {outRight, floor, outBack},      Vector3::right},
        }},
    };
    // clang-format on
}

}
