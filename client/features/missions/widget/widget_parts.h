#pragma once

#include <memory>

namespace qs {
class GameObject;
class RectTransform;
}  // namespace qs

// The parts of the top bar's mission widget. It shows one part at a time, and asks a part what it can do by casting it.
namespace qs::missions {

struct Objective;

class IBaseWidgetProperties {
 public:
  virtual ~IBaseWidgetProperties() = default;
  virtual GameObject& SceneObject() const = 0;  // active while the part is shown
};

// Shows an objective that can be played.
class IMissionWidgetProgress : public virtual IBaseWidgetProperties {};

class IObjectiveProgress : public virtual IMissionWidgetProgress {
 public:
  virtual void UpdateView(const std::shared_ptr<const Objective>& objective) = 0;
};

class IObjectiveLocked : public virtual IMissionWidgetProgress {
 public:
  // Shows which bet the objective needs.
  virtual void SetBetLocked(const std::shared_ptr<const Objective>& objective) = 0;
};

class IMissionProgress : public virtual IMissionWidgetProgress {
 public:
  virtual void UpdateMissionView(int completedObjectives, int allObjectives) = 0;
};

class IMissionLocked : public virtual IMissionWidgetProgress {
 public:
  virtual void UpdateMissionView(int completedObjectives) = 0;
};

// Alternates between the objective and its mission.
class IAnimationSwappable : public virtual IMissionWidgetProgress {
 public:
  virtual void UpdateAnimation() = 0;  // shows the objective again
};

class IAvailableMissionObjective : public virtual IBaseWidgetProperties {};

class IAvailableDailyMissionObjective : public virtual IAvailableMissionObjective {
 public:
  virtual void UpdateView(const std::shared_ptr<const Objective>& objective) = 0;
};

class ICompletedMissionObjective : public virtual IBaseWidgetProperties {
 public:
  virtual RectTransform& CollectionOriginTransform() const = 0;  // rewards fly from here
};

class ICompletedDailyMissionObjective : public virtual ICompletedMissionObjective {
 public:
  virtual void UpdateView(const std::shared_ptr<const Objective>& objective) = 0;
};

class ICompletedPremiumMissionObjective : public virtual ICompletedMissionObjective {};

}  // namespace qs::missions
