#pragma once

#include <optional>
#include <string>

#include "client/features/notices/ui/hyperlinks.h"
#include "engine/graphics/camera.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

// Links for any label of a template. Unlike the links in a notice's popup, they carry their URL and open it themselves.
namespace qs::notices::library {

struct InTextHyperLink : notices::InTextHyperLink {
  Color LinkColor{0, 0, 1, 1};

  std::string RichLink() const;
};

class MarkdownLinksModifier {
 public:
  // Throws ArgumentException if either argument is null.
  MarkdownLinksModifier(Text* target, Camera* mainCamera);

  std::string Modify(const std::string& text) const;
  std::optional<TextLink> TryGetIntersectingLink(Vector2 pointerPosition) const;
  void Click(Vector2 pointerPosition) const;

 private:
  Handle<Text> _target;
  Handle<Camera> _camera;
};

class RichLabelModifier : public Component {
 public:
  Ref<Text> Target{"Target", Presence::Optional};  // if null, the label on the same object

  void OnCreated() override;
};

// Modifies the text that callers set before it reaches the label.
class RichLabelTextModifier : public RichLabelModifier {
 public:
  void OnCreated() override;

  const std::string& GetText() const { return Target->GetText(); }
  void SetText(const std::string& text);

 private:
  virtual void SetTextInternal(const std::string& text) = 0;

  std::string _lastText;
};

class RichLabelMarkdownLinks final : public RichLabelTextModifier, public IPointerClickHandler {
 public:
  void OnPointerClick(PointerEvent& event) override { Modifier().Click(event.Position); }

 private:
  void SetTextInternal(const std::string& text) override { Target->SetText(Modifier().Modify(text)); }
  const MarkdownLinksModifier& Modifier();

  std::optional<MarkdownLinksModifier> _modifier;
};

}  // namespace qs::notices::library
