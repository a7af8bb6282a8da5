#pragma once

#include <string>

#include "base/callback.h"
#include "engine/scene/handle.h"

namespace qs {
class Component;
class GameObject;
class Text;
struct Rectangle;
}  // namespace qs

namespace qs::script_rendering {

// Plain boxes and buttons above everything else, for tools that only developers see. Areas are in pixels, from the top
// left corner of the screen. The tool's object must not be on a canvas.
class ScreenControls {
 public:
  ScreenControls() = default;
  explicit ScreenControls(const Component& tool);

  static float FontSize();

  // These return the control's label.
  Text& AddBox(const std::string& label, const Rectangle& area);
  Text& AddButton(const std::string& label, const Rectangle& area, Action clicked);
  static void Place(const Text& label, const Rectangle& area);

  void SetVisible(bool isVisible);

 private:
  Handle<GameObject> _canvas;
};

}  // namespace qs::script_rendering
