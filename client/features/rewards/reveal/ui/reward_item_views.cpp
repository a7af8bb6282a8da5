/*
 * Gives the views for different kinds of reward their own rules on top of the counting in the base
 * view. IsRewardSupported decides whether a reward belongs in a view, GetRewardValue turns it into
 * the number added to the sum, and GetFormattedValue turns the running number into text. Two views
 * keep state that changes these answers: the live ops view remembers the collectible it belongs
 * to, and the wildcard view counts what it was given. Availability, events and textures come from
 * the services of the application facade.
 */
#include "client/features/rewards/reveal/ui/reward_item_views.h"

#include "api/shared/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/gui/widgets/timer_extensions.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbCurrencyRewardItemView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbCollectableBoxRewardItemView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbLiveOpsItemRewardItemView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbTimeRewardItemView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealOrbWildCardRewardItemView>;
template class qs::KnownComponent<qs::rewards::RewardPackRevealZappyRewardItemView>;

namespace qs::rewards {
namespace {

using api::shared::ICollectablesBoxReward;
using RewardPtr = std::shared_ptr<IReward>;

// A skeleton shows every reward as an amount.
[[maybe_unused]] const bool kStandIn =
    (ComponentType::UseStandIn<RewardPackRevealOrbRewardItemView, RewardPackRevealOrbCurrencyRewardItemView>(), true);

utils::ApplicationFacade& Services() { return utils::ApplicationFacade::Instance(); }

// Null both for a record of another type and for one without a value, so callers can read through
// Value after a single check.
template <class Record>
std::shared_ptr<Record> WithValue(const RewardPtr& reward) {
  auto record = std::dynamic_pointer_cast<Record>(reward);
  return record && record->Value ? record : nullptr;
}

// Logs when it fails, so each collectable reward tested outside a season leaves a warning.
bool AreCollectablesAvailable() {
  if (Services().CollectablesModel->Availability().Value()->IsAvailable()) return true;
  Log::Warn(nullptr, "Collectable Box Item Reward is not valid due to collectables season not available.");
  return false;
}

bool IsOfCurrentAlbum(const api::shared::ICollectablesBoxAward& box) {
  const auto album = collectables::CollectablesExtensions::GetCurrentAlbum(Services().CollectablesModel->Data());
  // Without a current album no box matches.
  return album && album->Id() == box.AlbumId;
}

}  // namespace

std::string RewardPackRevealOrbCurrencyRewardItemView::GetFormattedValue(std::int64_t value) const {
  return utils::CurrencyFormatUtil::Format(value, ShrinkAmount);
}

std::int64_t RewardPackRevealOrbCurrencyRewardItemView::GetRewardValue(const RewardPtr& reward) const {
  // Tested before the plain value, so a record that is both counts with its currency amount.
  if (const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward)) {
    return RewardExtensions::GetCurrencyAmountOrMinVal(currency);
  }
  if (const auto value = std::dynamic_pointer_cast<api::shared::IValueReward>(reward)) return value->Value;
  return NoValue(reward);
}

bool RewardPackRevealOrbCollectableBoxRewardItemView::IsRewardSupported(const RewardPtr& reward) const {
  if (!IsOfKind(reward) || !AreCollectablesAvailable()) return false;
  // A reward of this kind need not be a box. One that is not is accepted here, and GetRewardValue
  // takes its amount if it is a currency.
  if (!std::dynamic_pointer_cast<ICollectablesBoxReward>(reward)) return true;
  const auto box = WithValue<ICollectablesBoxReward>(reward);
  // Wildcards are left to the wildcard view, and a box from another album or without a value is
  // refused.
  return box && !box->Value->Wildcard && IsOfCurrentAlbum(*box->Value);
}

std::int64_t RewardPackRevealOrbCollectableBoxRewardItemView::GetRewardValue(const RewardPtr& reward) const {
  // Each box counts as one, whatever is in it, so three boxes show 3.
  if (TypeOf(reward) == RewardType::CollectablesBox) return 1;
  if (const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward)) {
    return RewardExtensions::GetCurrencyAmountOrMinVal(currency);
  }
  return NoValue(reward);
}

bool RewardPackRevealOrbLiveOpsItemRewardItemView::IsRewardSupported(const RewardPtr& reward) const {
  if (!IsOfKind(reward)) return false;
  const auto item = WithValue<api::shared::ILiveOpsCollectibleReward>(reward);
  if (!item) return false;
  const std::string& event = item->Value->EventInternalName;
  // Once the view belongs to a collectible, both names must match, since an event can have several
  // collectibles. The validity check below is then no longer made.
  if (!_eventInternalName.empty()) {
    return event == _eventInternalName && item->Value->CollectibleInternalName == _collectibleInternalName;
  }
  if (LiveOpsRewards::CheckRewardValidity(reward, *Services().LiveOpsModel)) return true;
  Log::Warn(this, "Live Ops Item Reward with event internal name: {0} is not valid", event);
  return false;
}

void RewardPackRevealOrbLiveOpsItemRewardItemView::AddReward(const RewardPtr& reward, bool revealAtOnce) {
  // The sum does not depend on the names, so they can be set afterwards. If Prepare has already
  // set them, SetCachedIcon returns at once.
  RewardPackRevealOrbRewardItemView::AddReward(reward, revealAtOnce);
  SetCachedIcon(reward);
}

std::string RewardPackRevealOrbLiveOpsItemRewardItemView::GetFormattedValue(std::int64_t value) const {
  // At least two digits: 5 becomes 05, while 120 stays as it is.
  return Format("{0:D2}", value);
}

std::int64_t RewardPackRevealOrbLiveOpsItemRewardItemView::GetRewardValue(const RewardPtr& reward) const {
  const auto item = WithValue<api::shared::ILiveOpsCollectibleReward>(reward);
  return item ? item->Value->Quantity : NoValue(reward);
}

void RewardPackRevealOrbLiveOpsItemRewardItemView::SetCachedIcon(const RewardPtr& reward) {
  const auto item = WithValue<api::shared::ILiveOpsCollectibleReward>(reward);
  // Clear does not reset the names, so a cleared view still takes only the same collectible.
  if (!_eventInternalName.empty() || !item) return;
  _eventInternalName = item->Value->EventInternalName;
  _collectibleInternalName = item->Value->CollectibleInternalName;
  // Without a valid event the picture stays as it is, but the view still belongs to the
  // collectible.
  if (const auto event = Services().LiveOpsModel->GetValidEventByInternalName(_eventInternalName)) {
    Picture->SetCachedTexture(Services().TextureDownloadModel->GetCachedTexture(event->EventButtonUrl));
  }
}

std::string RewardPackRevealOrbTimeRewardItemView::GetFormattedValue(std::int64_t value) const {
  std::string text;
  // The running value is in seconds, so two rewards of 1800 are formatted as one span of 3600
  // seconds.
  widgets::TimerExtensions::SetFormattedTimer(text, TimeSpan::FromSeconds(value), *TimerFormat);
  return text;
}

std::int64_t RewardPackRevealOrbTimeRewardItemView::GetRewardValue(const RewardPtr& reward) const {
  const auto item = WithValue<api::shared::IAllocatedItemReward>(reward);
  // A missing item and a missing expiration both end up as nullopt, which logs a warning and adds
  // 0.
  const auto seconds = item ? item->Value->OriginalExpirationInSeconds : std::nullopt;
  return seconds ? *seconds : NoValue(reward);
}

bool RewardPackRevealOrbWildCardRewardItemView::IsRewardSupported(const RewardPtr& reward) const {
  if (!IsOfKind(reward) || !AreCollectablesAvailable()) return false;
  const auto box = WithValue<ICollectablesBoxReward>(reward);
  return box && box->Value->Wildcard;
}

void RewardPackRevealOrbWildCardRewardItemView::AddReward(const RewardPtr& reward, bool revealAtOnce) {
  // The second wildcard switches the sum from points to pieces. A first one worth 50 points leaves
  // 50 pending. At the second, the pending value is replaced by 1 for the first card, and the base
  // call adds 1, which makes 2. The count must rise before that call, because GetRewardValue and
  // GetFormattedValue read it.
  if (++_count == 2) {
    SetPendingValue(1);
    // Makes 1 the shown value and ends a running count of points. Otherwise the 50 already shown
    // would be above the new sum of 2, and RevealValue would not start a count.
    SynchroniseCurrentValue();
  }
  RewardPackRevealOrbRewardItemView::AddReward(reward, revealAtOnce);
}

void RewardPackRevealOrbWildCardRewardItemView::Clear() {
  _count = 0;
  RewardPackRevealOrbRewardItemView::Clear();
}

void RewardPackRevealOrbWildCardRewardItemView::ResetNewValue() {
  // Without this, a single wildcard in the next sum would count as 1 instead of by its points.
  _count = 0;
  RewardPackRevealOrbRewardItemView::ResetNewValue();
}

std::string RewardPackRevealOrbWildCardRewardItemView::GetFormattedValue(std::int64_t value) const {
  // One wildcard worth 50 reads "50 PTS"; three read "3".
  return _count > 1 ? std::to_string(value) : Format("{0} {1}", value, "PTS");
}

std::int64_t RewardPackRevealOrbWildCardRewardItemView::GetRewardValue(const RewardPtr& reward) const {
  const auto box = WithValue<ICollectablesBoxReward>(reward);
  if (!box) return 0;
  // The count already includes this reward, so only the first one is worth its points.
  return _count > 1 ? 1 : box->Value->WildcardShardAmount;
}

bool RewardPackRevealZappyRewardItemView::IsRewardSupported(const RewardPtr& reward) const {
  // The configured kind picks the test that applies. A view set to any other kind supports
  // nothing.
  return (Kind == WrappedRewardType::CoinZappyWin && RewardExtensions::IsCoinZappyWin(reward)) ||
         (Kind == WrappedRewardType::CoinZappyNearMiss && RewardExtensions::IsCoinZappyNearMiss(reward));
}

// There is no number to count, so only the idle clip plays. RevealRewardAndValue calls this after
// the clip's event, so on that path a near miss has appeared before it is hidden.
void RewardPackRevealZappyRewardItemView::RevealValue() {
  PlayIdle();
  if (Kind == WrappedRewardType::CoinZappyNearMiss) Owner().SetActive(false);
}

}  // namespace qs::rewards
