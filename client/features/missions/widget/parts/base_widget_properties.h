#pragma once

#include "client/features/missions/widget/widget_parts.h"
#include "client/gui/views/legacy_view.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::missions {

// A part of the mission widget. Without more to show, it is only switched on and off.
class BaseWidgetProperties : public views::TemplateBehaviour, public virtual IBaseWidgetProperties {
 public:
  Ref<Animator> WidgetAnimator{"WidgetAnimator", Presence::Optional};

  GameObject& SceneObject() const final { return Owner(); }
};

// The summary of all missions.
class AllMissionsWidgetProperties final : public BaseWidgetProperties {
 public:
  Ref<Text> ObjectivesCompletedText{"ObjectivesCompletedText"};

  void UpdateView(int allObjectives, int completedObjectives);
};

}  // namespace qs::missions
