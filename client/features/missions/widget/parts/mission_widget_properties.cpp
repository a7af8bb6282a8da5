/*
 * Switches off the parts of a mission widget by walking the fields of its component type, so no
 * list of parts has to be kept in step with the class.
 */
#include "client/features/missions/widget/parts/mission_widget_properties.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

const bool kPartsAreHidden = FinishSkeleton<MissionWidgetProperties>(&MissionWidgetProperties::Reset);

}  // namespace

void MissionWidgetProperties::Reset() {
  const Component* self = this;
  for (const auto& field : GetComponentType().Fields().Entries()) {
    for (GameObject* part : field.In(self).Parts()) {
      if (part) part->SetActive(false);
    }
  }
}

}  // namespace qs::missions
