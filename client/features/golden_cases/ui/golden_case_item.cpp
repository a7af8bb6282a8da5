/*
 * Shows one case's prize and turns its movements into tasks. Every movement names a trigger and
 * the event that completes it, and goes through Play, so a caller can await one before it starts
 * the next. Configure and Clone decide the amount, the picture and, through the stored data, which
 * of the regular or jackpot movements is played. Events from the animator that no task waits for
 * are passed on as CaseDance, CaseLand and RevealComplete.
 */
#include "client/features/golden_cases/ui/golden_case_item.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/gui/views/transition_animation_utility.h"
#include "engine/motion/animator_script.h"

namespace qs::golden_cases {
namespace {

constexpr AnimatorHash kRevealStarts = "RevealStart";
constexpr AnimatorHash kRevealIsComplete = "RevealComplete";
// Also the name of a trigger that FadeCase sets; here it is listened to as an event.
constexpr AnimatorHash kChestSelected = "ChestSelected";

// Registers with AnimatorScript, during static initialisation, which event follows each trigger.
// The pairs have to match those given to Play below: a task waits for its completion event, so a
// pair changed in one place only would leave the script raising the wrong one.
const bool kCasesMoveWithoutArt = [] {
  const std::pair<const char*, const char*> movements[] = {
      {"Purchased", "CloseCaseComplete"},
      {"ResumeCaseSelection", "InitCaseComplete"},
      {"ChestSelected", "FadeCaseComplete"},
      {"FadeChest", "FadeCaseComplete"},
      {"OpenJackpot", "OpenJackpotCaseComplete"},
      {"OpenRegular", "OpenRegularCaseComplete"},
      {"ReInit", "ReInitComplete"},
      {"RevealJackpot", "RevealCaseComplete"},
      {"RevealRegular", "RevealCaseComplete"},
      {"ClosedJackpot", "InitCaseComplete"},
      {"ClosedRegular", "InitCaseComplete"},
      {"RegularToJackpot", "ConvertToJackpotComplete"},
      {"NewRound", "FadeCaseComplete"},
      {"CollectPressed", "RevealClosed"},
  };
  for (const auto& [trigger, completion] : movements) {
    AnimatorScript::Add(AnimatorStimulus::Trigger(trigger), completion);
  }
  // These two follow from the animator's start and need no trigger; OnCreated passes them on as
  // CaseLand and RevealComplete.
  AnimatorScript::Add(AnimatorStimulus::Start(), kRevealStarts);
  AnimatorScript::Add(AnimatorStimulus::Start(), kRevealIsComplete, 1);
  return true;
}();

}  // namespace

std::shared_ptr<const Sprite> GoldenCasesCoinPiles::GetCoinPileSprite(GoldenCaseItemRank rank) const {
  switch (rank) {
    case GoldenCaseItemRank::Lowest:
      return Lowest;
    case GoldenCaseItemRank::SecondLowest:
      return SecondLowest;
    case GoldenCaseItemRank::SecondHighest:
      return SecondHighest;
    case GoldenCaseItemRank::Highest:
      return Highest;
    case GoldenCaseItemRank::Jackpot:
      return Jackpot;
    // Breaks out to the return below the switch, which also catches a value outside the enum.
    case GoldenCaseItemRank::Default:
      break;
  }
  return Default;
}

void GoldenCaseItem::OnCreated() {
  // Play works through this object, so no movement can be played before OnCreated has run.
  _transitions = Make<views::TransitionAnimationUtility>(*CaseAnimator);
  // The id is read at the click and not when the handler is added, so a later Configure counts.
  OpenCaseButton->Clicked += {this, [this] { CaseSelected(_data.Id); }};
  CaseAnimator->AddListener(kChestSelected, {this, [this] { CaseDance(); }});
  CaseAnimator->AddListener(kRevealStarts, {this, [this] { CaseLand(); }});
  CaseAnimator->AddListener(kRevealIsComplete, {this, [this] { RevealComplete(); }});
}

// Initialize has to come first, because the sprite is looked up through _coinPiles.
void GoldenCaseItem::Configure(const GoldenCaseItemDto& data) {
  _data = data;
  SetRewardValue(data.IsPremium, data.RewardAmount);
  CoinPileImage->SetSprite(_coinPiles->GetCoinPileSprite(data.ItemRank));
}

// Leaves _data as it was, so ItemData and the choice between regular and jackpot movements still
// follow the last case data and not this prize.
void GoldenCaseItem::Configure(GoldenCaseItemRank rank, const rewards::IUncollectedReward& prize) {
  SetRewardValue(IsJackpotCase(prize), rewards::RewardExtensions::GetAmount(prize.Item));
  CoinPileImage->SetSprite(_coinPiles->GetCoinPileSprite(rank));
}

void GoldenCaseItem::Clone(GoldenCaseItemDto data) {
  // If case 3 clones case 8, it takes the amount, rank and premium flag of 8 but still reports 3
  // when clicked. The parameter is a copy, so the source keeps its id.
  data.Id = _data.Id;
  Configure(data);
}

void GoldenCaseItem::SetRewardValue(bool isPremium, std::int64_t amount) {
  const std::string text = utils::CurrencyFormatUtil::FormatWithShrunkValues(amount, 1000);
  // Both texts are written on each call, so a case that turns from regular to jackpot keeps no old
  // amount.
  RegularAmountText->SetText(isPremium ? "" : text);
  JackpotAmountText->SetText(isPremium ? text : "");
}

Task<> GoldenCaseItem::CloseCase(CancellationToken token) { return Play("Purchased", "CloseCaseComplete", token); }

Task<> GoldenCaseItem::ShowClosedCaseForSelection(CancellationToken token) {
  return Play("ResumeCaseSelection", "InitCaseComplete", token);
}

Task<> GoldenCaseItem::FadeCase(bool isSelected, CancellationToken token) {
  // Both triggers end in the same event, so a caller can wait for the selected case and the others
  // alike.
  return Play(isSelected ? "ChestSelected" : "FadeChest", "FadeCaseComplete", token);
}

Task<> GoldenCaseItem::OpenCase(CancellationToken token) {
  return _data.IsPremium ? Play("OpenJackpot", "OpenJackpotCaseComplete", token)
                         : Play("OpenRegular", "OpenRegularCaseComplete", token);
}

Task<> GoldenCaseItem::ReInitCase(CancellationToken token) { return Play("ReInit", "ReInitComplete", token); }

Task<> GoldenCaseItem::RevealCaseForRefill(bool isSelected, CancellationToken token) {
  // The selected case is revealed, while the others go to their closed state and finish with the
  // same event as ShowClosedCaseForSelection.
  if (isSelected) return Play(_data.IsPremium ? "RevealJackpot" : "RevealRegular", "RevealCaseComplete", token);
  return Play(_data.IsPremium ? "ClosedJackpot" : "ClosedRegular", "InitCaseComplete", token);
}

Task<> GoldenCaseItem::ConvertToJackpotCase(CancellationToken token) {
  return Play("RegularToJackpot", "ConvertToJackpotComplete", token);
}

Task<> GoldenCaseItem::StartNewRound(CancellationToken token) { return Play("NewRound", "FadeCaseComplete", token); }

Task<> GoldenCaseItem::HideAfterRewardCollection(CancellationToken token) {
  return Play("CollectPressed", "RevealClosed", token);
}

// Set on the animator directly, without a task: it hurries a movement that is already awaited and
// does not begin a new one.
void GoldenCaseItem::SkipReveal() { CaseAnimator->SetTrigger("Skipped"); }

// Not a coroutine, so the trigger is set as soon as a movement's method is called; awaiting the
// task only waits for the end.
Task<> GoldenCaseItem::Play(const char* trigger, const char* completion, CancellationToken token) {
  return ToTask(_transitions->SetTrigger(trigger, completion), std::move(token));
}

}  // namespace qs::golden_cases
