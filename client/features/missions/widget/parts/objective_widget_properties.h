/*
 * Declares the parts that a look can combine for an objective that is available, in progress,
 * locked or completed. Each is a scene component whose fields name the texts and bars it fills,
 * and most also implement the interface through which the widget reaches them. Switching a part on
 * or off comes from the base class, so a part without data of its own needs no further code.
 */
#pragma once

#include "client/features/missions/widget/parts/base_widget_properties.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/circular_progress_bar.h"
#include "client/gui/widgets/localizable.h"

// The parts that show an objective, as most kinds of missions have them.
namespace qs::missions {

class NewMissionAvailableWidgetProperties final : public BaseWidgetProperties, public IAvailableDailyMissionObjective {
 public:
  Ref<widgets::Localizable> Reward{"Reward"};  // its key has a placeholder for the amount

  void UpdateView(const std::shared_ptr<const Objective>& objective) override;
};

// Besides showing the reward, it offers a transform as the origin of the collection.
class MissionCompletedWidgetProperties final : public BaseWidgetProperties, public ICompletedDailyMissionObjective {
 public:
  // Gets a single argument, the formatted amount, just as the text of an available mission does.
  Ref<widgets::Localizable> Reward{"Reward"};
  Ref<RectTransform> CollectionOrigin{"_collectionOrigin"};

  void UpdateView(const std::shared_ptr<const Objective>& objective) override;
  RectTransform& CollectionOriginTransform() const override { return *CollectionOrigin; }
};

// Implements both interfaces, so a look can use the class for its progress part and again for its
// locked part.
class ObjectiveProgressWidgetProperties final : public BaseWidgetProperties,
                                                public IObjectiveProgress,
                                                public IObjectiveLocked {
 public:
  Ref<widgets::Localizable> ObjectiveDetail{"ObjectiveDetail"};
  Ref<Text> Progress{"Progress"};
  Ref<widgets::BaseProgressBar> ProgressBar{"ProgressBar"};

  void UpdateView(const std::shared_ptr<const Objective>& objective) override;
  void SetBetLocked(const std::shared_ptr<const Objective>& objective) override;
};

// Implements no objective interface, so it can't serve as the locked part of
// ObjectivesWidgetProperties.
class MissionLockedWidgetProperties final : public BaseWidgetProperties {
 public:
  Ref<widgets::Localizable> DescriptionText{"DescriptionText"};
  Ref<Text> Progress{"Progress"};
  Ref<widgets::CircularProgressBar> ProgressBar{"ProgressBar"};
};

// Has no reward text to fill: the interface is all that it adds.
class PremiumMissionAvailableObjectiveProperties final : public BaseWidgetProperties,
                                                         public IAvailableMissionObjective {};

class PremiumMissionCompletedWidgetProperties final : public BaseWidgetProperties,
                                                      public ICompletedPremiumMissionObjective {
 public:
  Ref<RectTransform> CollectionOrigin{"_collectionOrigin"};

  RectTransform& CollectionOriginTransform() const override { return *CollectionOrigin; }
};

// Shows the objective that unlocks a premium mission.
class PreRequisiteObjectiveProgressProperties final : public BaseWidgetProperties, public IObjectiveProgress {
 public:
  // There is no percentage text beside this bar, unlike in the ordinary progress part.
  Ref<widgets::BaseProgressBar> ProgressBar{"ProgressBar"};
  Ref<widgets::Localizable> ObjectiveDetail{"ObjectiveDetail"};

  void UpdateView(const std::shared_ptr<const Objective>& objective) override;
};

}  // namespace qs::missions
