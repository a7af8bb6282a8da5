#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/time.h"
#include "client/features/missions/mission_assets_config.h"
#include "client/features/missions/mission_selected_event_data.h"
#include "client/features/missions/screen/locked_tooltip.h"
#include "client/features/missions/screen/mission_list_item_view_provider.h"
#include "client/features/missions/screen/mission_list_item_views.h"
#include "client/features/missions/screen/mission_view_models.h"
#include "client/features/seasons/seasons_sub_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/scroll_view.h"

namespace qs::missions {

// Lists the missions in a tab of the seasons screen. With the missions hub, each of its three tabs lists other kinds.
class MissionsView final : public seasons::SeasonsSubView {
 public:
  Event<int, const MissionSelectedEventData&> GameSelected;  // with the game's id
  Event<> ShowPremiumMissionsInfoPopup;
  Event<> ExpansionHappened;           // an item has opened its list of games
  Event<std::string> OpenDiamondShop;  // with the location of the pressed button
  Event<wallet::DiamondTradeActionType> ShowDiamondConfirmationPopup;

  Asset<MissionListItemViewProvider> Items{"_missionListItemViewProvider"};
  Asset<MissionListItemViewProvider> TimedItems{"_timedObjectivesMissionListItemViewProvider"};
  Ref<GameObject> ListContainer{"_missionListContainer"};
  Ref<widgets::BaseDisplayTimer> MissionTimer{"_missionTimer"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> ContentPanel{"_contentPanel"};
  Ref<GameObject> NoActiveMissionsWarning{"_noActiveMissionsWarning"};
  Ref<GameObject> AllMissionsFinishedMessage{"_allMissionsFinishedMessage"};
  Ref<GameObject> GetMissionsFailedMessage{"_getMissionsFailedMessage"};
  Ref<LockedTooltip> ZarnelRequiredTooltip{"_zarnelRequiredTooltip"};
  Asset<MissionAssetsConfig> MissionAssets{"_missionAssetsConfig"};
  Ref<ScrollView> ListScrollView{"_missionListScrollView"};
  Ref<GameObject> CountdownContainer{"_countdownContainer"};
  Setting<float> FocusTime{"_focusTime", 2};    // the most seconds that it scrolls to an item
  Setting<float> FocusSpeed{"_focusSpeed", 3};  // the share of the way that it scrolls in a second
  Ref<GameObject> FooterPanel{"_footerPanel"};
  Ref<GameObject> FooterPanelWithTimer{"_footerPanelWithTimer"};

  void Initialize() override;

  // Replaces all items.
  void SetMissions(const MissionsViewModel& missions);
  void SetMissionTimeLeft(TimeSpan time) { MissionTimer->SetTime(time); }
  void SetMissionsLoadingInProgress(bool isLoading);
  void SetCountdownContainerActive(bool isActive) { CountdownContainer->SetActive(isActive); }
  // Takes effect with the next SetMissions.
  void SetMissionsHubEnabled(bool isEnabled) { _isHubEnabled = isEnabled; }

 private:
  void OnDisabled() override;

  void ShowAll(const MissionsViewModel& missions);
  void ShowTab(const MissionsViewModel& missions);

  void AddDailyMissions(const MissionsViewModel& missions, std::vector<std::shared_ptr<ActiveObjective>> objectives);
  void AddPremiumMission(const MissionsViewModel& missions);
  void AddMissionChase(const MissionsViewModel& missions);
  void AddExpiredMissionChase(const MissionsViewModel& missions);
  void AddFrenzyMission(const MissionsViewModel& missions);
  void AddPersistenceMission(const MissionsViewModel& missions, const PersistenceMissionViewModel& mission);

  // Returns null if the item for the objective is not a T.
  template <class T>
  T* AddItem(const MissionsViewModel& missions, const std::shared_ptr<ActiveObjective>& objective);
  IDailyMissionListItemView* AddDailyItem(const MissionsViewModel& missions,
                                          const std::shared_ptr<ActiveObjective>& objective,
                                          bool useQuantityForCollectableCards);

  void ShowTooltip(int requiredZarnel, RectTransform& origin);
  void OnExpansionHappened(RectTransform& item);
  Routine ScrollTo(Handle<RectTransform> item);

  RoutineHandle _scrolling;
  bool _isHubEnabled = false;
};

}  // namespace qs::missions
