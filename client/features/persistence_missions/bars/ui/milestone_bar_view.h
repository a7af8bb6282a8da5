#pragma once

#include <vector>

#include "client/features/persistence_missions/bars/ui/mission_bar.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar.h"
#include "client/gui/views/sub_view.h"

namespace qs::persistence_missions {

// Shows a whole mission, a milestone for each objective. When the fill reaches a new milestone, the reward of the one
// before it flies away, and then the tooltip tells what comes next.
class MilestoneBarView : public views::SubView, public IMissionBar {
 public:
  Ref<PersistenceBigBar> BigBar{"_bigBarReference"};

  void Initialize() override;

  void Configure(BetCheck doesQualifyForBet) override { _doesQualifyForBet = std::move(doesQualifyForBet); }
  void Reset() override;
  void SetupInitialState(MissionPtr mission, int uncollectedRewards, TimeSpan timeLeft) override;
  void ProcessPersistenceMissionUpdate(MissionPtr mission) override;
  void OnProgressChanged() override;
  void CompleteObjective() override;
  void CompleteMission() override;
  void OnTotalBetChanged() override { SetNotificationToolTip(); }
  void OnUncollectedRewardsUpdated(int count) override;
  void OnTimeLeftChanged(TimeSpan timeLeft) override;
  void OnCanOpenPopupChanged(bool canOpenPopup) override { BigBar->SetCollectable(canOpenPopup); }

 protected:
  // All that show the mission.
  virtual std::vector<PersistenceBar*> Bars() const { return {BigBar.Get()}; }
  virtual void SetShown(bool isShown) { BigBar->PersistenceWidget->SetActive(isShown); }
  virtual void OnNewsInToolTip() {}
  virtual void OnBigBarClicked() { CollectButtonClicked(); }
  virtual void OnBetChecked(bool /*qualifies*/) {}

  bool IsTimeUp() const { return _isTimeUp; }

 private:
  void CheckMilestoneCompleted();
  void OnRewardFlies();
  void OnRewardCollected();
  void SetUpNextMilestone();
  void SetNotificationToolTip();
  void SetBool(AnimatorHash name, bool value);
  void SetState(PersistenceBarState state);

  BetCheck _doesQualifyForBet;
  MissionPtr _mission;
  int _milestone = 0;     // the one that the bar shows as the current one
  int _newMilestone = 0;  // the current one according to the mission
  int _collectedMilestone = -1;
  bool _qualifiedForBet = false;  // when the tooltip was last filled
  bool _shouldHideTimer = false;
  bool _isTimeUp = false;
};

}  // namespace qs::persistence_missions
