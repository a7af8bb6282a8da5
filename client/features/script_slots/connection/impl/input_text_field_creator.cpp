/*
 * Builds an input field from plain scene objects: a panel with a caption above and below it, and
 * inside it one text for the input and one for the placeholder. The panel gets its size first,
 * because the captions and the inner object are measured from it. The field component comes last,
 * when the parts it points to exist.
 */
#include "client/features/script_slots/connection/impl/input_text_field_creator.h"

#include <limits>
#include <string>
#include <utility>

#include "engine/scene/game_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

namespace qs::script_slots {
namespace {

constexpr Color kBlack{0, 0, 0, 1};
constexpr Vector2 kTextInset{10, 6};

Text& AddText(GameObject& parent, std::string name, std::string words, Alignment alignment) {
  Text& text = parent.AddChild(std::move(name)).Add<Text>();
  text.SetText(std::move(words));
  text.SetColor(kBlack);
  text.TextAlignment = alignment;
  text.AutoSize = true;
  // Lifts the upper limit on the automatic size, so that the text can grow with its rectangle.
  text.MaxFontSize = static_cast<float>(std::numeric_limits<int>::max());
  return text;
}

// A line as high as the panel, outside its upper or lower edge.
void AddCaption(GameObject& panel, std::string name, std::string words, Edge edge) {
  const bool isAbove = edge == Edge::Top;
  const Alignment alignment = isAbove ? Alignment::LowerCenter : Alignment::UpperCenter;
  RectTransform& line = AddText(panel, std::move(name), std::move(words), alignment).Rect();
  // At the top edge y is 1 and the pivot 0, so the line stands on the panel; at the bottom y is 0
  // and the pivot 1, so it hangs below.
  const float y = isAbove ? 1 : 0;
  line.SetAnchors({0, y}, {1, y});
  line.SetPivot({0.5f, 1 - y});
  line.SetSizeDelta({0, panel.Rect().Size().Y});
}

Text& AddFieldText(GameObject& field, std::string name, std::string words) {
  Text& text = AddText(field, std::move(name), std::move(words), Alignment::MiddleCenter);
  text.Rect().Stretch();
  text.Rect().SetOffsetMin(kTextInset);
  // The upper corner's offset is negated because it has to move inwards, to {-10, -6}.
  text.Rect().SetOffsetMax(-kTextInset);
  return text;
}

}  // namespace

InputField& CreateInputField(GameObject& parent, bool isVisible) {
  GameObject& panel = parent.AddChild("ProxyInputFieldPanel");
  const Canvas* canvas = panel.GetInParents<Canvas>();
  // Without a canvas above it the parent's width counts: 1000 gives a panel of 900 by 100.
  const float width = 0.9f * (canvas ? canvas->Rect() : parent.Rect()).Size().X;
  panel.Rect().SetSizeDelta({width, width / 9});
  AddCaption(panel, "HeaderText", "Pellacor Input Field Proxy", Edge::Top);
  AddCaption(panel, "FooterText", "Non-TouchScreen Device (Editor)", Edge::Bottom);
  Image& background = panel.Add<Image>();
  background.SetColor({0.9f, 0.9f, 0.9f, 1});

  GameObject& inside = panel.AddChild("InputField");
  inside.Rect().SetSizeDelta(panel.Rect().Size() - Vector2{4, 4});
  Text& text = AddFieldText(inside, "Text", "");
  text.HasTags = false;
  Text& placeholder = AddFieldText(inside, "Placeholder", "Type Text...");
  placeholder.SetColor({0.5f, 0.5f, 0.5f, 1});

  auto& group = panel.Add<CanvasGroup>();
  group.CatchesTouches = false;
  // Transparency hides the panel while its object stays active.
  group.SetAlpha(isVisible ? 1 : 0);

  auto& field = panel.Add<InputField>();
  field.TargetGraphic = &background;
  field.TextComponent = &text;
  field.Placeholder = &placeholder;
  return field;
}

}  // namespace qs::script_slots
