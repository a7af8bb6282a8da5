/*
 * Fills the simpler reward views: a duration, a number of bonus plays, a live-ops collectible and
 * a frenzy timer. Each Configure casts the reward to a type its view can read; if that fails, it
 * logs a warning and leaves the view as it was. Lists are treated differently: the first two views
 * add up, the live-ops view joins the first reward's picture to the sum, and the frenzy view shows
 * the first reward alone.
 */
#include "client/features/rewards/item_views/plain_reward_views.h"

#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/gui/widgets/timer_extensions.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {
namespace {

using api::shared::IAllocatedItemReward;
using api::shared::ILiveOpsCollectibleReward;

// An item without a duration shows as zero.
std::int64_t SecondsOf(const std::shared_ptr<IAllocatedItemReward>& reward) {
  // A missing value and a missing expiration both give 0, so such an item adds nothing to a total.
  return reward->Value ? reward->Value->OriginalExpirationInSeconds.value_or(0) : 0;
}

}  // namespace

void TimedRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  const auto item = std::dynamic_pointer_cast<IAllocatedItemReward>(reward);
  if (!item) return Log::Warn(this, "TimedRewardView does not support the reward {0}", TypeOf(reward));
  Show(SecondsOf(item));
}

void TimedRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier) {
  // Rewards of other types are skipped without a warning. Items of 3600 and 1800 seconds show as
  // 5400 seconds, and an empty list shows as zero.
  Show(rewards.OfType<IAllocatedItemReward>().Sum(SecondsOf));
}

void TimedRewardView::Show(std::int64_t seconds) {
  std::string text;
  // The formatter writes into the string it is given, so the text component is set just once, with
  // the finished text.
  widgets::TimerExtensions::SetFormattedTimer(text, TimeSpan::FromSeconds(seconds), *Format);
  Duration->SetText(text);
}

void HoldAndSpinBonusRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  // The order of the casts matters for a reward that fits both types: it is read as a currency.
  if (const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward)) {
    Amount->SetText(std::to_string(RewardExtensions::GetCurrencyAmountOrMinVal(currency)));
  } else if (const auto value = std::dynamic_pointer_cast<api::shared::IValueReward>(reward)) {
    Amount->SetText(std::to_string(value->Value));
  } else {
    Log::Warn(this,
              "HoldAndSpinBonusRewardView supports only rewards of type IReward<long>, which is not a case for {0}",
              TypeOf(reward));
  }
}

void HoldAndSpinBonusRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier) {
  // Unlike Configure, this does not check the types but asks GetAmount for each reward.
  Amount->SetText(std::to_string(rewards.Sum(RewardExtensions::GetAmount)));
}

void LiveOpsItemRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  const auto collectible = std::dynamic_pointer_cast<ILiveOpsCollectibleReward>(reward);
  // The value is needed twice, for the quantity here and for the event's name in Show, so a
  // collectible without one is refused.
  if (!collectible || !collectible->Value) {
    return Log::Warn(this, "LiveOpsItemRewardView does not support the reward {0}", TypeOf(reward));
  }
  Show(*collectible, collectible->Value->Quantity);
}

void LiveOpsItemRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier) {
  const auto first =
      std::dynamic_pointer_cast<ILiveOpsCollectibleReward>(rewards.First([](const auto&) { return true; }));
  // The rewards are taken to belong to one event, that of the first. If the first is no
  // collectible or has no value, the view stays unchanged and nothing is logged.
  if (first && first->Value) Show(*first, rewards.Sum(RewardExtensions::GetAmount));
}

void LiveOpsItemRewardView::Show(const ILiveOpsCollectibleReward& reward, std::int64_t amount) {
  const utils::ApplicationFacade& services = utils::ApplicationFacade::Instance();
  const auto event = services.LiveOpsModel->GetValidEventByInternalName(reward.Value->EventInternalName);
  // Without a valid event the texture is set to null, so the picture of an earlier reward does not
  // remain. The amount is shown in either case.
  Picture->SetCachedTexture(event ? services.TextureDownloadModel->GetCachedTexture(event->EventButtonUrl) : nullptr);
  if (Amount) Amount->SetText(std::to_string(amount));
}

void FrenzySparkRewardView::OnCreated() {
  if (!InfoButton) return;
  InfoButton->Clicked += {this, [this] {
                            // The tooltip is optional independently of the button, so it is
                            // checked at each click.
                            if (!Tooltip) return;
                            // The tooltip is made visible first, and then its timeout is started;
                            // every click does both.
                            Tooltip->Owner().SetActive(true);
                            Tooltip->StartTimeout();
                          }};
}

void FrenzySparkRewardView::Configure(std::shared_ptr<IReward> reward, ViewModel) {
  const auto item = std::dynamic_pointer_cast<IAllocatedItemReward>(reward);
  if (!item || !item->Value) {
    return Log::Warn(this,
                     "FrenzySparkReward is null, This should never happen as we check, if this is FrenzySparkReward "
                     "before calling this");
  }
  // The length of the frenzy is the item's inner value, not the expiration that TimedRewardView
  // shows. Only a missing value is refused; a zero would still set the timer.
  if (!item->Value->Value) {
    return Log::Warn(this, "TotalSeconds in FrenzySpark allocated Item is Empty, Misconfiguration");
  }
  Timer->SetTime(TimeSpan::FromSeconds(*item->Value->Value));
}

void FrenzySparkRewardView::ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier) {
  // Durations are not added up: sparks of 30 and 60 seconds show 30. An empty list leaves the
  // timer as it was.
  if (const auto first = rewards.First([](const auto&) { return true; })) Configure(first, std::move(viewModel));
}

}  // namespace qs::rewards
