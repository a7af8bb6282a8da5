#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/reward_types.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "engine/ui/text.h"

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel;
class JackpotTowerInfoJourneysTutorialManager;
class JackpotTowerTradeModel;

// What a number of special keys buys.
struct JackpotTowerInfoTradeViewModel {
  int Cost = 0;
  std::shared_ptr<rewards::IReward> Reward;  // may be null
};

class JackpotTowerInfoPopupEntryView final : public Component {
 public:
  Ref<Text> IndexText{"_rewardIndexText"};  // in the template, a pattern for the number of keys
  Ref<Text> DescriptionText{"_rewardDescriptionText"};

  void Configure(int cost, const std::shared_ptr<rewards::IReward>& reward);
};

class JackpotTowerInfoPopupView final : public views::BaseClosableView {
 public:
  struct RewardTypeTemplate {
    Setting<rewards::RewardType> RewardType{"RewardType"};
    TemplateRef<JackpotTowerInfoPopupEntryView> RewardTemplate{"RewardTemplate", Presence::Optional};
  };

  RecordList<RewardTypeTemplate> RewardTypeTemplates{"_rewardTypeTemplates"};
  TemplateRef<JackpotTowerInfoPopupEntryView> DefaultTemplate{"_defaultRewardTemplate"};
  Ref<GameObject> EntriesContainer{"_rewardsContainer"};

  // A trade without a reward is left out.
  void ConfigureTradeRewards(const std::vector<JackpotTowerInfoTradeViewModel>& trades);

 private:
  const TemplateRef<JackpotTowerInfoPopupEntryView>& TemplateFor(rewards::RewardType type) const;
};

// Its payload tells whether the first visit's tutorial has opened it.
class JackpotTowerInfoPopupPresenter final : public views::BaseClosablePresenter<JackpotTowerInfoPopupView>,
                                             public views::IPayloadReceiver<bool> {
 public:
  static constexpr const char* TutorialAnalyticsLocation = "2-step";

  void SetPayload(bool isFirstVisit) override { _isFirstVisit = isFirstVisit; }
  void Initialize() override;
  void Dispose() override;

 private:
  // The most expensive one first.
  std::vector<JackpotTowerInfoTradeViewModel> GetTrades() const;

  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  JackpotTowerInfoJourneysTutorialManager& _tutorial = Inject<JackpotTowerInfoJourneysTutorialManager>();
  JackpotTowerAnalyticsModel& _analytics = Inject<JackpotTowerAnalyticsModel>();
  bool _isFirstVisit = false;
};

}  // namespace qs::jackpot_tower
