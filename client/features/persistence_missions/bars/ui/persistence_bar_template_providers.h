/*
 * Groups the templates of the progress bar and of the notification tooltip into two structs, each
 * served by a provider type of its own.
 */
#pragma once

#include "client/features/persistence_missions/bars/ui/persistence_reward_list_view.h"
#include "client/features/persistence_missions/persistence_template_provider.h"

namespace qs::persistence_missions {

// The strings are separate from the member names, so renaming a member does not change the name
// its template is given.
struct PersistenceProgressBarTemplates {
  TemplateRef<GameObject> FinalReward{"finalRewardTemplate"};
  TemplateRef<GameObject> Platform{"platform"};  // below the rewards of the current objective
  TemplateRef<GameObject> CompleteMilestoneAnimation{"completeMilestoneAnimationTemplate"};
};

// Adds nothing to its base but a distinct type for this set of templates.
class PersistenceProgressBarTemplateProvider final
    : public PersistenceTemplateProvider<PersistenceProgressBarTemplates> {};

// What an objective pays, once it is completed and before.
struct PersistenceNotificationTooltipTemplates {
  TemplateRef<PersistenceRewardListView> CompletedMilestoneRewards{"completedMilestoneRewards"};
  TemplateRef<PersistenceRewardListView> NotCompletedMilestoneRewards{"notCompletedMilestoneRewards"};
  // These two are plain objects, as an objective without rewards has no list to fill.
  TemplateRef<GameObject> NonRewardCompletedMilestone{"nonRewardCompletedMilestone"};
  TemplateRef<GameObject> NonRewardNotCompletedMilestone{"nonRewardNotCompletedMilestone"};
  TemplateRef<GameObject> FinalMilestoneReward{"finalMilestoneReward"};
};

class PersistenceNotificationTooltipTemplateProvider final
    : public PersistenceTemplateProvider<PersistenceNotificationTooltipTemplates> {};

}  // namespace qs::persistence_missions
