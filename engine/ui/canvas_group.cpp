/*
 * Decides whether an object can be used or touched by asking the enabled groups from the object
 * upwards until one refuses or shuts out its parents.
 */
#include "engine/ui/canvas_group.h"

#include "engine/ui/selectable.h"

namespace qs {

template class KnownComponent<CanvasGroup>;

namespace {

template <class Allows>
bool AllAllow(const GameObject& object, Allows allows) {
  for (const GameObject* each = &object; each; each = each->Parent()) {
    const auto* group = each->Get<CanvasGroup>();
    if (!group || !group->IsEnabled()) continue;
    // The group's own refusal comes first: ignoring parent groups shields from those above, not
    // from the group itself.
    if (!allows(*group)) return false;
    if (group->IgnoreParentGroups) return true;
  }
  return true;
}

}  // namespace

bool CanvasGroup::AllowsUseOf(const GameObject& object) {
  return AllAllow(object, [](const CanvasGroup& group) { return *group.Interactable; });
}

bool CanvasGroup::AllowsTouchesOn(const GameObject& object) {
  return AllAllow(object, [](const CanvasGroup& group) { return *group.CatchesTouches; });
}

void CanvasGroup::RefreshControls() {
  for (Selectable* each : Owner().GetAllInChildren<Selectable>(Search::All)) each->Refresh();
}

}  // namespace qs
