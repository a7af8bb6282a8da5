/*
 * Applies the current style to the targets of each styled component. ApplyStyle looks up the entry
 * of the component's tag through Styled and passes its value, or a fallback, to a setter that code
 * can also call directly. Empty slots among the targets are skipped.
 */
#include "client/features/liveops/runtime/styled_components.h"

// Explicit instantiation creates every member of the template, static ones included, even if
// nothing else uses them.
template class qs::KnownComponent<qs::liveops::StyledSpriteComponent>;
template class qs::KnownComponent<qs::liveops::StyledColorComponent>;
template class qs::KnownComponent<qs::liveops::StyledTextComponent>;
template class qs::KnownComponent<qs::liveops::StyledTemplateComponent>;
template class qs::KnownComponent<qs::liveops::StyledRichTextComponent>;

namespace qs::liveops {

void StyledSpriteComponent::ApplyStyle() {
  const auto* entry = Styled(&UiStyle::FindSprite);
  SetSprite(entry ? entry->Value.Get() : nullptr);
}

void StyledSpriteComponent::SetSprite(const std::shared_ptr<const Sprite>& sprite) {
  for (const auto& each : Targets) {
    if (each) each->SetOverrideSprite(sprite);
  }
}

void StyledColorComponent::ApplyStyle() {
  const auto* entry = Styled(&UiStyle::FindColor);
  SetColor(entry ? entry->Value : FallbackColor);
}

void StyledColorComponent::SetColor(const Color& color) {
  for (const auto& each : ImageTargets) {
    if (each) each->SetColor(color);
  }
  for (const auto& each : TextTargets) {
    if (each) each->SetColor(color);
  }
}

void StyledTextComponent::ApplyStyle() {
  const auto* entry = Styled(&UiStyle::FindText);
  SetText(entry ? entry->Value : FallbackText);
}

void StyledTextComponent::SetText(const std::string& text) {
  // Stored first and regardless of the targets, so GetText also answers for a component that has
  // none.
  _text = text;
  for (const auto& each : Targets) {
    if (each) each->SetText(text);
  }
}

void StyledTemplateComponent::ApplyStyle() {
  const auto* entry = Styled(&UiStyle::FindTemplate);
  // The loop removes the first child until none is left, so it relies on DestroyNow detaching the
  // child at once. A target stays empty if the style has no template for the tag.
  for (const auto& each : Targets) {
    if (!each) continue;
    while (each->ChildCount() > 0) DestroyNow(each->Child(0));
    if (entry && entry->Value) entry->Value.Create(each.Get());
  }
}

void StyledRichTextComponent::ApplyStyle() {
  const auto* entry = Styled(&UiStyle::FindRichText);
  // Without an entry the targets keep the look they were made with.
  if (entry && entry->Value) SetRichTextSettings(entry->Value.Original());
}

void StyledRichTextComponent::SetRichTextSettings(const Text& look) {
  if (Targets.empty()) return;
  // All targets share this one copy, so the style's own material is not handed out.
  if (!_material) _material = look.SharedMaterial()->Copy();
  for (const auto& each : Targets) {
    if (!each) continue;
    each->SetFont(look.GetFont());
    each->SetMaterial(_material);
    each->UsesGradient = *look.UsesGradient;
    each->SetGradient(look.GetGradient());
  }
}

}  // namespace qs::liveops
