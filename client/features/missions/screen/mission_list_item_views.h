#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/event.h"
#include "client/features/missions/mission_selected_event_data.h"
#include "client/features/wallet/trade/diamond_trade_buttons_view_model.h"
#include "engine/scene/fields.h"

namespace qs {
class RectTransform;
}

// The items of the missions screen. They only show a record and report presses. An event may come from a base class of
// an item, so subscribe through these interfaces.
namespace qs::missions {

struct ActiveObjective;
struct ExpiredMissionChaseViewModel;
struct FrenzyMissionViewModel;
struct MissionChaseViewModel;
struct PersistenceMissionViewModel;
struct PremiumMissionViewModel;
class MissionRewardMultiplier;
class TimedMissionObjectiveTimerViewModel;

class IMissionListItemView {
 public:
  virtual ~IMissionListItemView() = default;

  Event<int, const MissionSelectedEventData&> GameSelected;  // with the game's id

  virtual void InitialiseTimedObjective(const std::shared_ptr<TimedMissionObjectiveTimerViewModel>& timer) = 0;
};

// An item whose games can be locked.
class ILockableMissionListItemView : public virtual IMissionListItemView {
 public:
  Event<int, RectTransform&> ShowZarnelLockedTooltip;  // the points that unlock a game, and where the player pressed
};

class IDailyMissionListItemView : public virtual ILockableMissionListItemView {
 public:
  Event<RectTransform&> ExpansionHappened;  // the item has opened its list of games

  // The multiplier and the icon may be null.
  virtual void Initialize(const std::shared_ptr<ActiveObjective>& objective,
                          const std::shared_ptr<const MissionRewardMultiplier>& multiplier,
                          const TemplateRef<GameObject>& iconTemplate, bool useQuantityForCollectableCards) = 0;
};

class IPremiumMissionListItemView : public virtual IMissionListItemView {
 public:
  Event<> ShowInfoPopup;
  Event<wallet::DiamondTradeActionType> ShowDiamondConfirmationPopup;
  Event<std::string> GetMoreClicked;  // with the trade's location

  virtual void Initialize(const PremiumMissionViewModel& mission) = 0;
};

class IMissionChaseListItemView : public virtual IMissionListItemView {
 public:
  virtual void Initialize(const MissionChaseViewModel& chase) = 0;
};

class IExpiredMissionChaseListItemView : public virtual IMissionListItemView {
 public:
  Event<wallet::DiamondTradeActionType> ShowDiamondConfirmationPopup;
  Event<std::string> GetMoreClicked;  // with the trade's location

  virtual void Initialize(const ExpiredMissionChaseViewModel& chase) = 0;
};

class IFrenzyMissionListItemView : public virtual ILockableMissionListItemView {
 public:
  virtual void Initialize(const FrenzyMissionViewModel& mission) = 0;
};

// Such an item is first initialised as a daily item.
class IPersistenceMissionListItem {
 public:
  virtual ~IPersistenceMissionListItem() = default;
  virtual void SetupPersistenceMission(const PersistenceMissionViewModel& mission) = 0;
};

}  // namespace qs::missions
