/*
 * Tests the wheel, its purchase offer and the list of return bonuses, each with its presenter on
 * fake models. A test sets the state of a fake, raises the fake's update event, taps buttons or
 * lets time pass, and checks texts, animator flags and which objects are active. The wheel's start
 * and end events are recorded in order as words, so a spin that ends twice or is of the wrong kind
 * shows up in the list. Where a wheel has stopped is read from its angle.
 */
#include "base/format.h"
#include "client/features/daily_spin/wheel/test/wheel_parts_fixture.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_return_bonus_presenter.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_presenter.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_purchase_presenter.h"
#include "client/features/daily_spin/wheel/ui/spin_wheel_segments.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/assets/grown.h"

namespace qs::daily_spin {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using State = DailyRespinState;
using Wheel = DailySupremeSpinWheelSubview;

template <class Segment>
void AddSegments(GameObject& container, int count) {
  const auto original = GrowTemplate<Segment>();
  for (int i = 0; i < count; ++i) Instantiate(*original, &container);
}

class WheelTest : public WheelPartsFixture {
 protected:
  // The segments are added after the presenter exists, so the update event is raised afterwards to
  // fill them. The listeners come last and hear nothing of this setup.
  void Open() {
    _wheel = &OpenPart<Wheel, DailySupremeSpinWheelPresenter>();
    AddSegments<DailySpinWheelSegment>(*_wheel->DailyRewardsContainer, 18);
    AddSegments<SupremeSpinWheelMultiplierSegment>(*_wheel->SupremeMultiplierContainer, 10);
    _rewards->DailySpinUpdated();
    _wheel->SpinStart += [this](bool isSupreme) { _heard.push_back(isSupreme ? "supreme start" : "start"); };
    _wheel->SpinEnd += [this](bool isSupreme) { _heard.push_back(isSupreme ? "supreme end" : "end"); };
  }
  template <class Segment>
  std::vector<std::string> TextsOf(const Ref<GameObject>& container, Ref<Text> Segment::* text) {
    std::vector<std::string> texts;
    for (auto* each : container->GetAllInChildren<Segment>()) texts.push_back((each->*text)->GetText());
    return texts;
  }
  // Hands over what was recorded and empties the list, so each check sees just the events since
  // the last one.
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }
  bool Is(AnimatorHash parameter) { return _wheel->WheelAnimator->GetBool(parameter); }
  // The segments under the pointer.
  int DailySegment() { return std::lround(_wheel->DailyWheelMovement->Rect().LocalEuler().Z / 20) % 18; }
  // Ten segments of 36 degrees: 324 gives 9. An angle of 359.9 rounds up to 10, which the
  // remainder brings back to 0.
  int SupremeSegment() { return std::lround(_wheel->SupremeWheelMovement->Rect().LocalEuler().Z / 36) % 10; }
  // Unlocks the supreme wheel and waits until it can be spun, which happens between 1.8 and 2.1 s
  // later.
  void BuySupremeWheel(int multiplierId) {
    _wheel->WheelUnlocked(multiplierId);
    _stage.Wait(2.1f);
  }
  void StartRespin(int segment) {
    auto data = std::make_shared<RespinData>();
    data->RespinPrizes = _rewards->Segments;
    data->SelectedIndex = segment;
    // The data must be in the model before the event, which itself carries nothing but the state.
    _respin->Data = data;
    _respin->RespinUpdate(State::RespinReady);
  }

  Handle<Wheel> _wheel;
  std::vector<std::string> _heard;
};

TEST_F(WheelTest, ShowsThePrizesAndTheMultipliers) {
  _rewards->SupremeSegments = FakeDailySupremeSpinWheelRewardsModel::SupremeWheel({2, 1000});
  api::bonuses::SpinWheelBonusPrize prize;
  prize.Amount = 25'000;
  _rewards->Segments[1] = std::make_shared<api::bonuses::SpinWheelBonusPrize>(prize);
  Open();
  // Open raises just the daily event; the multipliers have their own.
  _rewards->SupremeSpinUpdated();
  using Segment = DailySpinWheelSegment;
  const auto segments = _wheel->DailyRewardsContainer->GetAllInChildren<Segment>();
  EXPECT_EQ(segments[0]->JackpotAmount->GetText(), "100");
  EXPECT_TRUE(segments[0]->JackpotHighlight->IsActive());
  EXPECT_EQ(segments[1]->Amount->GetText(), "25K");
  EXPECT_FALSE(segments[1]->JackpotHighlight->IsActive());
  const auto multipliers = TextsOf(_wheel->SupremeMultiplierContainer, &SupremeSpinWheelMultiplierSegment::Amount);
  EXPECT_EQ(multipliers[0], "x2");
  EXPECT_EQ(multipliers[1], "x1,000");
  EXPECT_TRUE(Is(Wheel::IsMultiplier));
}

TEST_F(WheelTest, CountsTheCooldownDownAndIsThenReady) {
  _rewards->IsCoolingDown = true;
  _rewards->NextSpin = Now() + TimeSpan::FromSeconds(10);
  Open();
  EXPECT_FALSE(_stage.CanTap(_wheel->SpinButton));
  EXPECT_TRUE(_wheel->CooldownPeriod->IsActive());
  // 1.5 s of the cooldown are left after this wait and 0.8 s after the next, on either side of the
  // last second.
  _stage.Wait(8.5f);
  EXPECT_FALSE(_stage.CanTap(_wheel->SpinButton));
  _stage.Wait(0.7f);  // the last second is not waited for
  EXPECT_TRUE(_stage.CanTap(_wheel->SpinButton));
  EXPECT_FALSE(_wheel->CooldownPeriod->IsActive());
}

TEST_F(WheelTest, OffersARespinUntilAFreeSpinIsDue) {
  _rewards->IsCoolingDown = true;
  _rewards->NextSpin = Now() + TimeSpan::FromSeconds(10);
  _respin->IsAvailable = true;
  _wheel = &OpenPart<Wheel, DailySupremeSpinWheelPresenter>();
  EXPECT_FALSE(Is(Wheel::CooldownStateAnimation));
  int offers = 0;
  _wheel->RespinOffered += [&] { ++offers; };
  // With a respin on offer the button stays usable during the cooldown, but a tap asks for the
  // respin instead of spinning.
  _stage.Tap(_wheel->SpinButton);
  EXPECT_FALSE(Is(Wheel::SpinningAnimation));
  EXPECT_EQ(offers, 1);
  _stage.Wait(9.2f);
  _stage.Tap(_wheel->SpinButton);
  EXPECT_TRUE(Is(Wheel::SpinningAnimation)) << "the next free spin is due";
}

TEST_F(WheelTest, SpinsTheSupremeWheelOnceItIsBought) {
  _rewards->SupremeSegments = FakeDailySupremeSpinWheelRewardsModel::SupremeWheel({2, 3, 4, 5, 6, 7, 8, 9, 10, 11});
  Open();
  // Set after Open, so that the update below reports a cooldown in the middle of the unlocking.
  _rewards->IsCoolingDown = true;
  _rewards->NextSpin = Now() + TimeSpan::FromHours(24);
  // Ids count from 1 here: id 10 is the last of the ten segments, index 9, at 324 degrees.
  _wheel->WheelUnlocked(10);
  _stage.Wait(1.8f);
  EXPECT_FALSE(Is(Wheel::IsUnlocked));
  _rewards->DailySpinUpdated();
  EXPECT_FALSE(_wheel->CooldownPeriod->IsActive()) << "the player has paid for the next spin";
  _stage.Wait(0.3f);
  EXPECT_TRUE(Is(Wheel::IsUnlocked));
  EXPECT_FALSE(_wheel->CooldownPeriod->IsActive()) << "it would hide that the spin is ready";

  _stage.Tap(_wheel->SpinButton);
  EXPECT_THAT(Heard(), ElementsAre("supreme start"));
  // The animator can be late with this event. A second press must not start a second spin.
  _stage.RaiseEvent(*_wheel->WheelAnimator, "MultiplierReadyToSpin");
  EXPECT_FALSE(_stage.CanTap(_wheel->SpinButton));
  _stage.Wait(5);
  EXPECT_THAT(Heard(), ElementsAre("supreme end"));
  EXPECT_EQ(SupremeSegment(), 9);

  _respin->RespinUpdate(State::RespinAvailable);
  EXPECT_FALSE(Is(Wheel::IsMultiplier));
  EXPECT_TRUE(Is(Wheel::ActivatedDiamondRespin));
  StartRespin(3);
  _stage.Wait(5);
  EXPECT_THAT(Heard(), ElementsAre("start", "end"));
  EXPECT_EQ(DailySegment(), 3);
}

// Each kind of spin ends exactly once and on its segment, whenever the player skips it.
TEST_F(WheelTest, CanBeSkippedAtAnyMoment) {
  enum class Kind { Free, Respin, Supreme };
  struct Case {
    Kind Spun;
    float SkipAfter;
  };
  std::vector<Case> cases;
  for (const Kind kind : {Kind::Free, Kind::Respin, Kind::Supreme}) {
    // 0.49 and 0.55 s lie on either side of half a second, the daily movement's default time for
    // speeding up. At 6 s a respin and a supreme spin are already over, so the tap must not end
    // them again.
    for (const float seconds : {0.0f, 0.25f, 0.49f, 0.55f, 1.0f, 2.0f, 3.0f, 4.0f, 6.0f})
      cases.push_back({kind, seconds});
  }
  _rewards->SupremeSegments = FakeDailySupremeSpinWheelRewardsModel::SupremeWheel({2, 3, 4, 5, 6, 7, 8, 9, 10, 11});
  Open();
  // One wheel runs through all 27 cases, so what a case leaves behind meets the next one. The
  // three calls at the start bring back the state in which a spin can be started and skipped.
  for (const Case& each : cases) {
    SCOPED_TRACE(Format("kind {0}, skipped after {1} s", static_cast<int>(each.Spun), each.SkipAfter));
    _wheel->ConfigureRespinAvailable();
    _wheel->SpinButton->Interactable = true;
    _wheel->SkipButton->Interactable = true;
    if (each.Spun == Kind::Supreme) BuySupremeWheel(5);
    if (each.Spun == Kind::Respin) {
      // A respin starts with the model's event. The other two kinds need a tap.
      StartRespin(7);
    } else {
      _stage.Tap(_wheel->SpinButton);
    }
    if (each.SkipAfter > 0) _stage.Wait(each.SkipAfter);
    _stage.Tap(_wheel->SkipButton);
    // A free spin learns its segment from the backend, here half a second after the tap on skip.
    // The wheel has to remember the skip until then and still end within the next 2 s.
    if (each.Spun == Kind::Free) {
      _stage.Wait(0.5f);
      _wheel->SpinWheelToReward(7);  // the backend has answered
    }
    _stage.Wait(2);  // shorter than any spin without a skip
    if (each.Spun == Kind::Supreme) {
      EXPECT_THAT(Heard(), ElementsAre("supreme start", "supreme end"));
      EXPECT_EQ(SupremeSegment(), 4);
    } else {
      EXPECT_THAT(Heard(), ElementsAre("start", "end"));
      EXPECT_EQ(DailySegment(), 7);
    }
    EXPECT_FALSE(_wheel->SkipMask->IsActive());
  }
}

TEST_F(WheelPartsFixture, OffersTheSupremeWheelForItsPrice) {
  auto& offer = OpenPart<DailySupremeSpinWheelPurchaseSubView, DailySupremeSpinWheelPurchasePresenter>();
  EXPECT_EQ(offer.Price->GetText(), "$4.99");
  offer.Configure({.CurrentCoinAmount = 5000, .WinUpToCoinAmount = 500'000'000});
  EXPECT_EQ(offer.CollectCoinAmount->GetText(), "5K");

  std::vector<std::string> heard;
  offer.ContinueClicked += [&] { heard.push_back("continue"); };
  offer.PurchaseClicked += [&] { heard.push_back("purchase"); };
  for (const auto& each : {offer.ContinueButton, offer.PurchaseButton}) {
    _stage.Tap(each);
    // A tap on either button locks both, so the two choices can't both be sent. EnableButtons
    // unlocks them for the next round.
    EXPECT_FALSE(_stage.CanTap(offer.ContinueButton));
    EXPECT_FALSE(_stage.CanTap(offer.PurchaseButton));
    offer.EnableButtons();
  }
  EXPECT_THAT(heard, ElementsAre("continue", "purchase"));
}

TEST_F(WheelPartsFixture, ShowsWhatComingBackPays) {
  using rewards::samples::Pack;
  const VisitMilestone seven{7, {Pack("gold"), Pack("gold"), Pack("gold")}};
  const VisitMilestone three{3, {Pack("silver")}};
  auto& list = OpenPart<DailySupremeSpinReturnBonusSubview, DailySupremeSpinReturnBonusPresenter>();
  // Puts the state of the whole list into one string. An item adds every look that is active, so
  // two looks at once would show up as a longer entry.
  const auto looks = [&] {
    std::string shown;
    for (const auto& each : list.RewardList) {
      if (each->FutureMilestone->IsActive()) shown += "future " + each->FutureSpinCount->GetText();
      if (each->CurrentMilestone->IsActive()) shown += "current " + each->CurrentSpinCount->GetText();
      if (each->AchievedMilestone->IsActive()) shown += "achieved " + each->AchievedSpinCount->GetText();
      shown += ", ";
    }
    return shown;
  };
  struct Case {
    int Visits;
    bool IsCoolingDown;
    std::string Looks;
  };
  _returnBonus->Milestones = {seven, three};
  _returnBonus->Levels = {0.5f, 1};
  // Visits above a milestone have achieved it. Visits equal to it make it current, as with 7,
  // unless the cooldown already turns it into achieved, as with 3.
  for (const Case& each : {Case{5, false, "future 7, achieved 3, "}, Case{7, false, "current 7, achieved 3, "},
                           Case{3, true, "future 7, achieved 3, "}, Case{8, false, "achieved 7, achieved 3, "}}) {
    _returnBonus->Visits = each.Visits;
    _returnBonus->IsCoolingDown = each.IsCoolingDown;
    _returnBonus->DailySpinUpdated();
    EXPECT_EQ(looks(), each.Looks);
    EXPECT_EQ(list.SpinCountText->GetText(), std::to_string(each.Visits));
  }
  EXPECT_FLOAT_EQ(list.ProgressBars[0]->Progress(), 0.5f);
  // The updates above have rebuilt the orbs four times. After a frame just the last set may be
  // left.
  _stage.Step();
  const auto orbs = list.RewardList[0]->RewardContainer->GetAllInChildren<rewards::RewardPackViewWithQuantity>();
  ASSERT_EQ(orbs.size(), 1u);
  // Three packs of one kind share one orb with a count.
  EXPECT_EQ(orbs[0]->Quantity->GetText(), "x3");

  // A template for another number of milestones still shows the visits.
  _returnBonus->Milestones = {seven};
  _returnBonus->Visits = 1;
  _returnBonus->DailySpinUpdated();
  EXPECT_EQ(list.SpinCountText->GetText(), "1");
  // One milestone no longer matches the two items, so they keep the looks from the last case, 8
  // visits, while the count of visits changes to 1.
  EXPECT_EQ(looks(), "achieved 7, achieved 3, ");
}

}  // namespace
}  // namespace qs::daily_spin
