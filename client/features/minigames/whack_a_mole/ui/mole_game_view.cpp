/*
 * Shows one stage on a fresh field: Show activates the view, picks the background, creates the
 * field from its template and passes the field's two events on as its own. The field lives until
 * the next Show or Hide. HitMole and SetInteraction forward to it and do nothing while there is
 * none.
 */
#include "client/features/minigames/whack_a_mole/ui/mole_game_view.h"

#include "client/features/liveops/runtime/ui_style.h"
#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {

void MoleGameView::Show(const std::vector<MoleConfig>& moles, int stage) {
  Owner().SetActive(true);
  Background->SetSprite(BackgroundOf(static_cast<std::size_t>(stage)));
  RemoveField();
  _field = &FieldTemplate.Create(&*FieldParent);
  PutOnSortingLayer(_field->Owner(), FieldCanvas->SortingLayer);
  _field->Owner().SetActive(true);
  _field->MolePressed += {this, [this](int index) { MolePressed(index); }};
  _field->MoleHitCompleted += {this, [this](int index) { MoleHitCompleted(index); }};
  _field->Show(moles);
}

// The sprite of the current style wins if the style has one for the tag; otherwise the fallback
// list is asked with the same stage. With three tags, stage 5 takes the first. A negative stage
// turns into a huge number through the cast in Show and ends at the first entry too.
std::shared_ptr<const Sprite> MoleGameView::BackgroundOf(std::size_t stage) const {
  const auto& tags = *BackgroundTags;
  const auto style = liveops::UiStyle::Current();
  if (style && !tags.empty()) {
    const auto* styled = style->FindSprite(tags[stage < tags.size() ? stage : 0]);
    if (styled && styled->Value) return styled->Value;
  }
  if (FallbackBackgrounds.empty()) return nullptr;
  return FallbackBackgrounds[stage < FallbackBackgrounds.size() ? stage : 0];
}

void MoleGameView::Hide() {
  Owner().SetActive(false);
  RemoveField();
}

void MoleGameView::RemoveField() {
  if (_field) Destroy(_field->Owner());
  _field = nullptr;
}

void MoleGameView::HitMole(int index) {
  if (_field) _field->PlayHitAnimation(index);
}

void MoleGameView::SetInteraction(bool isInteractable) {
  if (_field) _field->SetInteraction(isInteractable);
}

}  // namespace qs::whack_a_mole
