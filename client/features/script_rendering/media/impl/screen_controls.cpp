/*
 * Builds the simple boxes and buttons of an on-screen tool on a canvas of its own, which is a
 * child of the tool's object. A box is a dark image with a text inside, and a button is such a box
 * that can be clicked. Callers get the text and hand it back to Place, which moves the box around
 * it.
 */
#include "client/features/script_rendering/media/screen_controls.h"

#include <algorithm>
#include <utility>

#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::script_rendering {

ScreenControls::ScreenControls(const Component& tool) : _canvas(&tool.Owner().AddChild("Controls")) {
  constexpr int kAboveEverything = 10000;
  auto& canvas = _canvas->Add<Canvas>();
  canvas.OverrideSorting = true;
  canvas.SortingOrder = kAboveEverything;
  _canvas->Add<GraphicRaycaster>();
}

float ScreenControls::FontSize() {
  const auto& screen = Platform::Get<IScreen>();
  // The division drops the fraction: a screen of 1920 by 1080 gives 1080 * 3 / 100 = 32.
  return static_cast<float>(std::min(screen.Width(), screen.Height()) * 3 / 100);
}

Text& ScreenControls::AddBox(const std::string& label, const Rectangle& area) {
  GameObject& box = _canvas->AddChild(label);
  box.Add<Image>().SetColor({0.1f, 0.1f, 0.1f, 0.8f});
  Text& text = box.AddChild("Label").Add<Text>();
  text.Rect().Stretch();
  text.CatchesTouches = false;
  text.HasTags = false;
  text.TextAlignment = Alignment::MiddleLeft;
  text.FontSize = FontSize();
  text.SetText(label);
  Place(text, area);
  return text;
}

Text& ScreenControls::AddButton(const std::string& label, const Rectangle& area, Action clicked) {
  Text& text = AddBox(label, area);
  // The button sits on the box, the parent of the text, so that the whole box is the button.
  text.Owner().Parent()->Add<Button>().Clicked += std::move(clicked);
  return text;
}

void ScreenControls::Place(const Text& label, const Rectangle& area) {
  // Works for texts from AddBox and AddButton, since their parent is the box.
  RectTransform& box = label.Owner().Parent()->Rect();
  box.SetInset(Edge::Left, area.X, area.Width);
  box.SetInset(Edge::Top, area.Y, area.Height);
}

void ScreenControls::SetVisible(bool isVisible) {
  if (_canvas) _canvas->SetActive(isVisible);
}

}  // namespace qs::script_rendering
