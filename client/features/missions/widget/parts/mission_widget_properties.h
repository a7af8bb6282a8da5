/*
 * Groups the parts of the mission widget into one component per look. Code that doesn't care about
 * the look works with MissionWidgetProperties and gets the parts for an objective through its
 * virtual accessors. The template implements these once, from four part types and four field
 * names, and each look supplies its own. A look is therefore mostly a choice of types, with
 * additional fields for the states that the others don't have.
 */
#pragma once

#include "client/features/missions/widget/parts/objective_widget_properties.h"
#include "client/features/missions/widget/parts/timed_widget_properties.h"

namespace qs::missions {

// All parts of the mission widget in the look of one kind of missions.
class MissionWidgetProperties : public Component {
 public:
  // MissionWidgetStateSelector takes this part from the daily look whichever look is selected, so
  // those of the other looks aren't reached through it.
  Ref<BaseWidgetProperties> GetMissionsFailed{"GetMissionsFailed"};
  Ref<BaseWidgetProperties> AllMissionsCompleted{"AllMissionsCompleted"};
  Ref<BaseWidgetProperties> MissionReset{"MissionReset"};
  Ref<BaseWidgetProperties> NoMissionsAvailable{"NoMissionsAvailable"};
  Ref<AllMissionsWidgetProperties> OverallMissionProgress{"OverallMissionProgress"};

  // These return interfaces, so a caller can fill in an objective without knowing which part types
  // the look uses.
  virtual IAvailableMissionObjective& AvailableObjective() const = 0;
  virtual IMissionWidgetProgress& ObjectiveProgress() const = 0;
  virtual IMissionWidgetProgress& ObjectiveLocked() const = 0;
  virtual ICompletedMissionObjective& ObjectiveCompleted() const = 0;

  void Reset();  // hides every part
};

// Each argument must derive from the interface that its accessor returns, or the look doesn't
// compile. TProgress and TLocked share one interface and may be the same class.
template <class TAvailable, class TProgress, class TLocked, class TCompleted>
class ObjectivesWidgetProperties : public MissionWidgetProperties {
 public:
  // Public and with their concrete types, because some callers need more than the interfaces
  // offer: the selector hands a chase's timer to Progress and Locked directly.
  Ref<TAvailable> Available;
  Ref<TProgress> Progress;
  Ref<TLocked> Locked;
  Ref<TCompleted> Completed;

  IAvailableMissionObjective& AvailableObjective() const final { return *Available; }
  IMissionWidgetProgress& ObjectiveProgress() const final { return *Progress; }
  IMissionWidgetProgress& ObjectiveLocked() const final { return *Locked; }
  ICompletedMissionObjective& ObjectiveCompleted() const final { return *Completed; }

 protected:
  // The field names come from the look, unlike those of the base class, which are the same in all
  // looks.
  ObjectivesWidgetProperties(const char* available, const char* progress, const char* locked, const char* completed)
      : Available(available), Progress(progress), Locked(locked), Completed(completed) {}
};

// Progress and Locked have the same type but different field names, so they are two parts that can
// be shown separately.
class DailyMissionWidgetProperties final
    : public ObjectivesWidgetProperties<NewMissionAvailableWidgetProperties, ObjectiveProgressWidgetProperties,
                                        ObjectiveProgressWidgetProperties, MissionCompletedWidgetProperties> {
 public:
  DailyMissionWidgetProperties()
      : ObjectivesWidgetProperties("_dailyAvailableObjective", "_dailyObjectiveProgress", "_dailyObjectiveLocked",
                                   "_dailyObjectiveCompleted") {}
};

// Has the same part types as the daily look and differs in its field names. Being a type of its
// own lets the selector refer to it separately.
class FrenzyMissionWidgetProperties final
    : public ObjectivesWidgetProperties<NewMissionAvailableWidgetProperties, ObjectiveProgressWidgetProperties,
                                        ObjectiveProgressWidgetProperties, MissionCompletedWidgetProperties> {
 public:
  FrenzyMissionWidgetProperties()
      : ObjectivesWidgetProperties("_frenzyAvailableObjective", "_frenzyObjectiveProgress", "_frenzyObjectiveLocked",
                                   "_frenzyObjectiveCompleted") {}
};

class PremiumMissionWidgetProperties final
    : public ObjectivesWidgetProperties<PremiumMissionAvailableObjectiveProperties, ObjectiveProgressWidgetProperties,
                                        ObjectiveProgressWidgetProperties, PremiumMissionCompletedWidgetProperties> {
 public:
  PremiumMissionWidgetProperties()
      : ObjectivesWidgetProperties("_premiumAvailableObjective", "_premiumObjectiveProgress", "_premiumObjectiveLocked",
                                   "_premiumObjectiveCompleted") {}

  // Takes the place of Progress while the objective is the one that unlocks the mission, except in
  // portrait, where the daily look is used.
  Ref<PreRequisiteObjectiveProgressProperties> PreRequisiteObjectiveProgress{"_preRequisiteObjectiveProgress"};
};

// All four parts are special to the chase. Progress and Locked both accept a timer, so the
// countdown can also be seen while the chase is locked.
class MissionChaseWidgetProperties final
    : public ObjectivesWidgetProperties<MissionChaseAvailableObjectiveProperties, MissionChaseProgressWidgetProperties,
                                        MissionChaseLockedWidgetProperties, MissionChaseCompletedWidgetProperties> {
 public:
  MissionChaseWidgetProperties()
      : ObjectivesWidgetProperties("_missionChaseAvailableObjective", "_missionChaseProgress", "_missionChaseLocked",
                                   "_missionChaseObjectiveCompleted") {}

  Ref<BaseWidgetProperties> MissionExpired{"MissionExpired"};
};

// Differs from the daily look in its progress part, which accepts a timer. The locked part is the
// common one and gets none.
class TimedObjectivesWidgetProperties final
    : public ObjectivesWidgetProperties<NewMissionAvailableWidgetProperties, TimedObjectivesProgressProperties,
                                        ObjectiveProgressWidgetProperties, MissionCompletedWidgetProperties> {
 public:
  TimedObjectivesWidgetProperties()
      : ObjectivesWidgetProperties("_timedAvailableObjective", "_timedObjectiveProgress", "_timedObjectiveLocked",
                                   "_timedObjectiveCompleted") {}

  // The field name is spelt differently from that of the chase look, so the two can't simply move
  // to a shared base class.
  Ref<BaseWidgetProperties> MissionExpired{"_missionExpired"};
};

}  // namespace qs::missions
