/*
 * Drives a popup that offers a follow-up purchase and then plays its result on up to three reels.
 * Initialize has to run first, as it creates the reels; Configure then fills them from the offer's
 * awards, and Spin needs both. SetState records the state and fades the panels, while OnUpdate
 * polls through Refresh until the reels have stopped. From there timeouts lead from ShowWins over
 * RevealWins to FinishReveal. The reels, RewardsOfReels and _awards share one index.
 */
#include "client/features/store/upsale/ui/upsale_slot_view.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/store_product_extensions.h"
#include "client/features/store/upsale/enhanced_award_extension.h"
#include "client/features/store/upsale/impl/upsale_awards.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/device/random.h"
#include "engine/motion/graphic_tweens.h"
#include "engine/platform.h"

namespace qs::store {
namespace {

using api::payments::IUpsaleAward;
using api::payments::IUpsaleAwardsInfo;
using api::shared::AwardType;
using utils::CurrencyFormatUtil;

constexpr std::size_t kMiddleReel = 1;
constexpr AnimatorHash kIsSpinning("IsSpinning");
constexpr AnimatorHash kWin("Win");
constexpr AnimatorHash kWaitForDelay("WaitForDelay");
constexpr AnimatorHash kReelSpinStart("ReelSpinStart");

// RewardsOfReels is indexed like _awards, which has three places, so the list needs three entries
// too.
[[maybe_unused]] const bool kEachReelHasRewards = AmendSkeleton<UpsaleSlotView>("_reelRewards", {.Count = 3});

}  // namespace

void ReelRewards::SetBool(AnimatorHash parameter, bool value) const {
  RewardAnimator->SetBool(parameter, value);
  if (Icon) Icon->RewardAnimator->SetBool(parameter, value);
}

void UpsaleSlotView::Initialize() {
  BaseClosableView::Initialize();
  _reels = &_reelsTemplate.Create(nullptr);
  _reelsImage->SetTexture(_reels->Initialise(_reelsImage->Rect().Size()));
  PurchaseButton->Clicked += {this, &UpsaleSlotView::OnPurchaseClicked};
  CollectButton->Clicked += {this, &UpsaleSlotView::OnCollectClicked};
  InfoButton->Clicked += {this, &UpsaleSlotView::OnInfoClicked};
  InfoPopup->Hide();
  CollectSpinner->SetActive(false);
  // Starting from 0, the panels of the first state fade in when Configure calls SetState.
  for (const auto* each :
       {&_purchaseButtonPanel, &_closeButtonPanel, &_headerPanel, &_collectButtonPanel, &_paymentProcessingPanel}) {
    (*each)->SetAlpha(0);
  }
}

void UpsaleSlotView::Dispose() {
  // A fade's completion callback holds a reference to its panel, so none may be left running when
  // the panels go.
  for (const auto* each :
       {&_purchaseButtonPanel, &_closeButtonPanel, &_headerPanel, &_collectButtonPanel, &_paymentProcessingPanel}) {
    if (*each) Tween::KillAllOf(**each);
  }
  // _reels is emptied before the call, so OnUpdate stops refreshing and OnDestroyed does not
  // dispose of the reels a second time.
  if (_reels) std::exchange(_reels, nullptr)->Dispose();
  BaseClosableView::Dispose();
}

// The reels are not a child, so they would outlive a view that failed to open.
void UpsaleSlotView::OnDestroyed() {
  BaseClosableView::OnDestroyed();
  if (_reels) _reels->Dispose();
}

void UpsaleSlotView::OnBackButtonPressed() { InfoPopup->Hide(); }

// Skips the reels without an award: with {null, A, null}, use is called once, with 1. It gets the
// index because the reel and its ReelRewards are looked up by it as well.
template <class Use>
void UpsaleSlotView::ForEachReel(Use use) {
  for (std::size_t i = 0; i < _awards.size(); ++i) {
    if (_awards[i]) use(i);
  }
}

void UpsaleSlotView::Configure(const UpsaleSlotViewConfig& config) {
  _slotViewConfig = config;
  _awards = UpsaleAwards::OnReels(config.UpsaleOffer.get(), config.UpsaleType);
  if (_awards[kMiddleReel]) SetMainRewardInfo();
  ForEachReel([this](std::size_t index) {
    SetUpReel(index);
    SetUpReward(index);
  });
  FooterOrbWarning->SetActive(config.BundleHasOrbs);
  SetState(UpsaleSlotViewState::Init);
  for (const auto& each : _reels->Reels) each->Draw();
  InfoPopup->OrbsInfoButtonPressed += {this, &UpsaleSlotView::OnOrbInfoClicked};
  Refresh(0);
}

// Finds the range of what the main award can bring. Outcomes worth 200, 100 and 500 after
// multiplying put 100 and 500 in the header and 100 on the panel. At least one outcome is needed,
// because minmax must not get an empty range.
void UpsaleSlotView::SetMainRewardInfo() {
  const IUpsaleAward& main = *_awards[kMiddleReel];
  std::vector<std::int64_t> totals;
  for (const auto& each : UpsaleAwards::OutcomesOf(main)) {
    totals.push_back(EnhancedAwardExtension::GetTotalAward(main.Award, *each));
  }
  const auto [least, most] = std::ranges::minmax(totals);
  const auto text = [&](std::int64_t total) {
    return CurrencyFormatUtil::Format(Multiply(total, main.Award->Type), false);
  };
  // An empty key keeps the header's own.
  const std::string key = main.Award->Type == AwardType::Coins ? "" : GemsUpSaleMinMaxHeaderKey.ToString();
  HeaderWithMinAndMaxAwards->Translate(key, {text(least), text(most)});
  Panel->RewardText->SetText(text(least));
}

// Makes one slot per outcome. LandingOf later searches these slots for a value that it computes
// from the result, so a change to the amount or asset id here has to be matched there.
void UpsaleSlotView::SetUpReel(std::size_t index) {
  const IUpsaleAward& award = *_awards[index];
  std::vector<ReelSlotData> values;
  for (const auto& each : UpsaleAwards::OutcomesOf(award)) {
    const std::int64_t total = EnhancedAwardExtension::GetTotalAward(award.Award, *each);
    values.push_back(ReelSlotData::Of(Multiply(total, award.Award->Type),
                                      EnhancedAwardExtension::GetRewardPackAssetId(each->Award)));
  }
  _reels->Reels[index]->SetData(award.Award->Type, std::move(values));
}

void UpsaleSlotView::SetUpReward(std::size_t index) {
  const IUpsaleAward& award = *_awards[index];
  const auto outcome = UpsaleAwards::OutcomesOf(award).front();
  // The orb itself is only in the outcomes.
  const bool isOrb = award.Award->Type == AwardType::RewardPack;
  const auto shown = isOrb && outcome->Award ? outcome->Award : award.Award;
  const UpSaleRewardData* look = _rewardDataConfig->GetRewardData(shown->Type);
  // Without a look the reel keeps a null Icon and the panel gets no reward for it.
  if (!look) return;

  const auto icon = _rewardDataConfig->GetIcon(shown);
  ReelRewards& reward = RewardsOfReels[index];
  reward.Icon = &look->RewardIconTemplate.Create(reward.IconParent.Get());
  reward.Icon->RewardImage->SetSprite(icon);
  // The multiplier goes by the offered award's type, even when an outcome's award is shown.
  reward.Icon->SetAmount(Multiply(EnhancedAwardExtension::GetTotalAward(shown, *outcome), award.Award->Type));
  if (index != kMiddleReel) return Panel->AddSecondaryReward(*look);
  Panel->SetMainReward(*look, icon);
  if (look->ShowerEffect) look->ShowerEffect.Create(_showerEffectParent.Get());
}

std::int64_t UpsaleSlotView::Multiply(std::int64_t amount, AwardType type) const {
  return UpsaleOfferExtension::Multiply(amount,
                                        UpsaleOfferExtension::GetMultiplier(_slotViewConfig.UpsaleOffer.get(), type));
}

void UpsaleSlotView::Spin(const AwardInfos& won) {
  // Refresh does not touch this button, so it stays off until FinishReveal.
  InfoButton->Interactable = false;
  ForEachReel([&](std::size_t index) {
    ReelView& reel = *_reels->Reels[index];
    // With the default durations, reels 0, 1 and 2 spin for 3, 3.5 and 4, so they stop from left
    // to right.
    reel.Spin(LandingOf(reel, *_awards[index], won),
              _reelSpinDuration + _reelSpinDurationStep * static_cast<float>(index));
  });
  SetState(UpsaleSlotViewState::Spinning);
}

// Looks for the slot that shows the award's result. The drawn slot is the fallback: the reel stops
// there if there is no result, and if no slot has the right value, that slot is overwritten with
// it.
int UpsaleSlotView::LandingOf(ReelView& reel, const IUpsaleAward& award, const AwardInfos& won) const {
  const int landing = Platform::Get<IRandom>().Integer(0, reel.SlotsCount());
  const auto result = ResultOf(award, won);
  if (!result) return landing;

  const api::payments::Enhancement unchanged;
  const auto& applied = result->AppliedEnhancement ? *result->AppliedEnhancement : unchanged;
  ReelSlotData value;
  if (reel.AwardType() == AwardType::RewardPack) {
    // The final amounts are added up without Multiply: 2 and 3 orbs make 5.
    std::int64_t orbs = 0;
    for (const auto& each : result->FinalAwards) orbs += EnhancedAwardExtension::GetRewardPackAmount(each);
    value = ReelSlotData::Of(orbs, EnhancedAwardExtension::GetRewardPackAssetId(applied.Award));
  } else {
    const std::int64_t total = EnhancedAwardExtension::GetTotalAward(result->BaseAward, applied);
    value = ReelSlotData::Of(Multiply(total, reel.AwardType()), "");
  }
  if (const auto found = reel.Find(value)) return *found;
  // The player gets what the backend says, so the reel has to show it.
  Log::Warn(this, "Failed to find slot index for enchantment with value: {0}", applied.Amount);
  reel.Replace(landing, std::move(value));
  return landing;
}

// An offer can have several awards of one type. Their results come in the same order.
std::shared_ptr<IUpsaleAwardsInfo> UpsaleSlotView::ResultOf(const IUpsaleAward& award, const AwardInfos& won) const {
  std::vector<std::shared_ptr<IUpsaleAwardsInfo>> results;
  for (const auto& each : won) {
    if (each && each->BaseAward && each->BaseAward->Type == award.Award->Type) results.push_back(each);
  }
  // Counts the awards of this type that precede it in the offer. For types A, B, A the third award
  // has place 1 and takes the second result of type A, or the first if there is just one. Awards
  // are compared by address, so the argument must be the offer's own object, not a copy.
  std::size_t place = 0;
  for (const auto& each : UpsaleAwards::Of(_slotViewConfig.UpsaleOffer.get())) {
    if (each.get() == &award) break;
    if (each->Award->Type == award.Award->Type) ++place;
  }
  if (results.empty()) return nullptr;
  return place < results.size() ? results[place] : results.front();
}

// A single award beside the main one is on two reels, but is won only once.
bool UpsaleSlotView::IsShownBefore(std::size_t index) const {
  // Compares pointers with the reels to the left. For {A, M, A} it is false at 0, where that range
  // is empty, and true at 2.
  return std::find(_awards.begin(), _awards.begin() + index, _awards[index]) != _awards.begin() + index;
}

void UpsaleSlotView::OnUpdate(float seconds) {
  BaseClosableView::OnUpdate(seconds);
  if (_reels) Refresh(seconds);
}

void UpsaleSlotView::Refresh(float seconds) {
  PurchaseButton->Interactable = _state == UpsaleSlotViewState::Init;
  CloseButton->Interactable = _state == UpsaleSlotViewState::Init;
  CollectButton->Interactable = _state == UpsaleSlotViewState::WinReveal;
  if (_state == UpsaleSlotViewState::Init && _slotViewConfig.UpsaleOffer) {
    PriceText->SetText(StoreProductExtensions::GetLocalizedPrice(*_slotViewConfig.UpsaleOffer));
  }
  if (_state != UpsaleSlotViewState::Spinning) return;

  _spinTimer += seconds;
  // Stays true if no reel is used, so such a spin goes straight on to Win.
  bool haveAllStopped = true;
  ForEachReel([&](std::size_t index) { haveAllStopped &= Reel(index).State() == ReelState::Win; });
  if (haveAllStopped) return SetState(UpsaleSlotViewState::Win);
  if (_spinTimer < _spinningSoundPeriod) return;
  // Starts from zero again and drops the excess. With a period of 1 and frames of 0.4, the sound
  // plays at 1.2 and next at 2.4.
  _spinTimer = 0;
  audio::SharedAudioManager().Play(_spinSound);
}

// The state is stored first because Fade reads it. Spinning and Win show none of the panels, and
// entering Win also schedules the steps that lead to WinReveal.
void UpsaleSlotView::SetState(UpsaleSlotViewState state) {
  _state = state;
  if (state == UpsaleSlotViewState::Spinning) StartReels();
  if (state == UpsaleSlotViewState::Win) ShowWins();
  Fade(*_purchaseButtonPanel, state == UpsaleSlotViewState::Init);
  Fade(*_closeButtonPanel, state == UpsaleSlotViewState::Init);
  Fade(*_headerPanel, state == UpsaleSlotViewState::Init);
  Fade(*_collectButtonPanel, state == UpsaleSlotViewState::WinReveal);
  Fade(*_paymentProcessingPanel, state == UpsaleSlotViewState::WaitingForPurchase);
}

void UpsaleSlotView::Fade(CanvasGroup& panel, bool isShown) const {
  // An older fade would work against the new one, and its callback could switch off a panel that
  // is shown again.
  Tween::KillAllOf(panel);
  if (isShown) panel.Owner().SetActive(true);
  // The store's question halts the client, and a fade with it.
  const float duration = _state == UpsaleSlotViewState::WaitingForPurchase ? 0 : _panelFadeDuration;
  const Tween fade = TweenAlpha(panel, isShown ? 1 : 0, duration);
  if (!isShown) fade.OnComplete({&panel, [&panel] { panel.Owner().SetActive(false); }});
}

// The reels themselves are already turning, as Spin starts them before it changes the state. This
// resets the sound timer and sets off the animations around them.
void UpsaleSlotView::StartReels() {
  _spinTimer = 0;
  ForEachReel([this](std::size_t index) { RewardsOfReels[index].SetBool(kIsSpinning, true); });
  Panel->SetSpinning(true);
  _mainAnimator->SetTrigger(kReelSpinStart);
}

// Counts the awards that won, not the reels: if {A, M, A} all win, the count is 2. More than one
// makes RevealWins tell the panel that there are several.
void UpsaleSlotView::ShowWins() {
  int wins = 0;
  ForEachReel([&](std::size_t index) {
    ShowWinOf(index);
    if (Reel(index).CurrentWin().Value > 0 && !IsShownBefore(index)) ++wins;
  });
  Panel->SetSpinning(false);
  utils::SetTimeout(*this, {this, [this] { audio::SharedAudioManager().Play(_winSound); }}, _winSoundDelay);
  utils::SetTimeout(*this, {this, [this, wins] { RevealWins(wins > 1); }}, _winPanelShowDuration);
}

void UpsaleSlotView::ShowWinOf(std::size_t index) {
  const ReelSlotData& won = Reel(index).CurrentWin();
  const ReelRewards& reward = RewardsOfReels[index];
  reward.SetBool(kIsSpinning, false);
  reward.SetBool(kWaitForDelay, true);
  reward.SetBool(kWin, won.Value > 0);
  // kWaitForDelay holds the win animation back until reward.Delay has passed. The callback looks
  // the entry up by index instead of keeping the local reference.
  utils::SetTimeout(*this, {this, [this, index] { RewardsOfReels[index].SetBool(kWaitForDelay, false); }},
                    reward.Delay);
  if (reward.Icon) reward.Icon->SetAmount(won.Value);

  // Side reels of one award type share a line. Two different awards each call AddWin on it, while
  // a single award on both reels does so once.
  UpsaleSlotPanelRewardView* line =
      index == kMiddleReel ? Panel->MainWinRewardView.Get() : Panel->SecondaryReward(Reel(index).AwardType());
  if (line && !IsShownBefore(index)) line->AddWin(won.Value);
  if (won.AssetId.empty() || won.Value <= 0 || !_rewardPackIconSource) return;
  if (const auto orb = _rewardPackIconSource->GetAsset(won.AssetId)) {
    if (reward.Icon) reward.Icon->RewardImage->SetSprite(orb);
    if (line) line->SetIcon(orb);
  }
}

void UpsaleSlotView::RevealWins(bool areSeveral) {
  utils::SetTimeout(*this, {this, &UpsaleSlotView::FinishReveal}, _winRevealDelay);
  Panel->ShowWins(areSeveral);
  ForEachReel([this](std::size_t index) { _reels->Reels[index]->RevealWins(); });
}

void UpsaleSlotView::FinishReveal() {
  InfoButton->Interactable = true;
  SetState(UpsaleSlotViewState::WinReveal);
}

// The buttons are switched off only in the next frame, so this and OnCloseButtonClick must ignore a second touch.
void UpsaleSlotView::OnPurchaseClicked() {
  if (_state != UpsaleSlotViewState::Init || !_slotViewConfig.CanPurchaseUpsaleOffer) return;
  // Set before the event, so a subscriber that calls Spin at once is not overruled by this state.
  SetState(UpsaleSlotViewState::WaitingForPurchase);
  PurchaseClicked();
}

// With orbs, the popup stays open until they are collected. Meanwhile its buttons must not react, but stay visible, so
// this does not call SetState, which would fade them out.
void UpsaleSlotView::OnCloseButtonClick() {
  if (_state != UpsaleSlotViewState::Init) return;
  if (_slotViewConfig.BundleHasOrbs) _state = UpsaleSlotViewState::Closing;
  CloseClicked();
}

// Like closing, this writes _state directly when there are orbs: Refresh then keeps the button
// off, while its panel stays visible with the spinner.
void UpsaleSlotView::OnCollectClicked() {
  if (_slotViewConfig.BundleHasOrbs) {
    _state = UpsaleSlotViewState::Closing;
    CollectButton->Interactable = false;
    CollectText->SetActive(false);
    CollectSpinner->SetActive(true);
  }
  CollectButtonClicked(CollectButton->Rect().Position());
}

}  // namespace qs::store
