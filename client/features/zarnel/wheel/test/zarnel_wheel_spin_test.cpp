/*
 * Plays the spin screen from the tap on the wheel to whatever follows it. Spin() stops at the open
 * collect request, Win() answers that request, AnswerStatus() answers the status request after it,
 * and Claim() waits for the landing and takes the prizes. The helpers have to run in this order,
 * because each one answers what the step before has set off. Tests replace single steps to cover
 * failures, lost items, prizes without a reveal and a screen that closes early.
 */
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/wheel/test/zarnel_wheel_fixture.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using wallet::CurrencyType;

class ZarnelWheelSpinTest : public ZarnelWheelFixture {
 protected:
  // Spins until the wheel waits for its prize.
  ZarnelWheelSpinView& Spin(const std::string& wheel = "gold") {
    // The routes are cleared after opening, so the check below covers just the requests that
    // follow the tap. The returned reference is valid only as long as the screen exists.
    auto& view = OpenSpin(wheel);
    _backend->Routes.clear();
    _stage.Tap(view.Wheel->SpinButton);
    _stage.WaitUntil([this] { return !_backend->Routes.empty(); });
    EXPECT_THAT(_backend->Routes, ElementsAre("/bonuses/collect"));
    return view;
  }
  // The backend plays the spin and pays the coins.
  void Win(const std::string& prizes, const std::string& wheel = "gold") {
    // The item is gone before the answer arrives, as the spin has used it up. The 900 coins are
    // the player's new balance and not the size of the prize.
    _near->Held.clear();
    _backend->Answer(R"({"user": {"currencies": [{"type": "coins", "value": 900}]}, "bonuses": [
        {"type": "item_consume_bonus", "subtype": ")" +
                     wheel + R"(", "collected_prizes": [)" + prizes + "]}]}");
  }
  void AnswerStatus() { _backend->Answer(R"({"bonuses": )" + std::string(kWheels) + "}"); }
  // Claims what the wheel shows once it has landed. The backend also lists these orbs as uncollected.
  void Claim(const Strings& orbs = {}) {
    const GameObject& screen = Current<ZarnelWheelSpinView>().Owner();
    // The claim view appears inside the spin screen once the wheel has landed, so the wait spans
    // the whole landing.
    _stage.WaitUntil([&] { return screen.GetInChildren<ZarnelWheelClaimRewardView>(); });
    _stage.Tap("ClaimButton");
    EXPECT_FALSE(_stage.CanTap("ClaimButton"));
    std::vector<std::shared_ptr<api::shared::IUncollectedReward>> waiting;
    for (const auto& each : orbs) {
      // The ids count from 1: the size is read before the new entry is added, so two orbs get 1
      // and 2.
      waiting.push_back(std::make_shared<api::shared::UncollectedReward>(
          api::shared::UncollectedReward{.UncollectedRewardId = std::ssize(waiting) + 1,
                                         .Source = rewards::RewardSourceType::ItemConsumeBonus,
                                         .Item = rewards::samples::Pack(each)}));
    }
    // The list of uncollected rewards is answered even when it is empty. A collect request is
    // answered only if there is something in the list to collect.
    _rewardsApi->AnswerList(std::move(waiting));
    if (!orbs.empty()) _rewardsApi->AnswerCollect("{}");
    _stage.Wait(6);
  }
  std::int64_t Coins() { return Get<wallet::IWalletsModel>().DisplayBalance().at(CurrencyType::Coins); }
  bool IsSpinOpen() { return IsOpen(ViewDefinitions::ZarnelWheelSpinView); }
};

TEST_F(ZarnelWheelSpinTest, PaysThePrizesAndLeadsToTheNextWheel) {
  auto& view = Spin();
  Win(std::string(kCoins) + ", " + kOrb);
  AnswerStatus();
  EXPECT_EQ(Coins(), 0) << "the wheel is still turning";
  Claim();
  EXPECT_EQ(Coins(), 900);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(_near->Revealed, 1u);
  // A segment spans 36 degrees and every target is shifted by 72. The outer ring therefore rests
  // on segment 2, at 144 degrees, and the inner one on segment 1, at 108, both counted from 0.
  EXPECT_FLOAT_EQ(view.Wheel->TwoTierOuterMovement->WheelRoot->LocalEuler().Z, 2 * 36 + 72);
  EXPECT_FLOAT_EQ(view.Wheel->TwoTierInnerMovement->WheelRoot->LocalEuler().Z, 1 * 36 + 72);

  _stage.Views().CloseCurrentViewOnLayer("Popups");  // as the reveal does
  _stage.Wait(1);
  TakeEvents();
  _near->AfterReveal();
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::ZarnelWheelShop); });
  AnswerStatus();
  // The next wheel is silver with id 8. The place it was opened from carries the id of the wheel
  // just spun, hence "Lobby::7".
  EXPECT_THAT(TakeEvents(), ElementsAre("feature_view_opened zarnel_wheel_view  at ",
                                        "zarnel_wheel_shop_shown 8 silver at Lobby::7"));
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

TEST_F(ZarnelWheelSpinTest, ClosesWhenNothingFollows) {
  Spin("silver");
  Win(R"({"type": "coins", "value": 100})", "silver");
  _backend->Fail();  // the player has won all the same
  Claim();
  // The balance comes from the collect answer, so the failed status request costs the player
  // nothing and is not reported as an error. It only means that no next wheel is known, and the
  // screen closes.
  EXPECT_EQ(Coins(), 900);
  EXPECT_FALSE(IsSpinOpen());
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

TEST_F(ZarnelWheelSpinTest, LeadsToTheNextWheelAlthoughItsOwnOfferHasEnded) {
  Spin();
  Win(kCoins);
  // The answer lists silver alone. The gold wheel that is still on the screen is missing from it,
  // yet its prize can be claimed and silver follows.
  _backend->Answer(R"({"bonuses": [{"type": "item_consume_bonus", "id": 8, "subtype": "silver",
                       "allocated_item": {"allocated_item_id": "silver"}, "end_ts": "2030-01-01T01:00:00Z"}]})");
  TakeEvents();
  Claim();
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::ZarnelWheelShop); });
  AnswerStatus();
  EXPECT_THAT(TakeEvents(), ElementsAre("feature_view_opened zarnel_wheel_view  at ",
                                        "zarnel_wheel_shop_shown 8 silver at Lobby::7"));
}

TEST_F(ZarnelWheelSpinTest, DoesNotSpinWithoutItsPrizes) {
  // Opens the screen directly and waits ten seconds, long enough for a wheel to spin by itself, to
  // show that no collect request is sent.
  const auto open = [this](const char* wheel) {
    _stage.OpenView<ZarnelWheelSpinView>(ViewDefinitions::ZarnelWheelSpinView,
                                         {.Payload = views::Payload(ZarnelWheelSpinViewPayload{wheel, "Lobby"})});
    _stage.Wait(10);
    EXPECT_THAT(_backend->Routes, IsEmpty());
  };
  open("a wheel that is over");
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_ZARNEL_WHEEL_COLLECT_FAILED_TO"));
  _stage.Wait(1);
  EXPECT_FALSE(IsSpinOpen());

  _near->AreItemsLost = true;
  open("gold");
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_GENERIC"));
}

TEST_F(ZarnelWheelSpinTest, AlsoOpensTheOrbsOfEarlierSpins) {
  Spin();
  Win(kOrb);
  AnswerStatus();
  Claim({"rare", "common"});
  // One orb was won but two are listed as uncollected, and the two listed ones are revealed. With
  // an empty list, as in the first test, the won orb alone is counted.
  EXPECT_EQ(_near->Revealed, 2u);
}

TEST_F(ZarnelWheelSpinTest, LeavesTheScreenIfTheOrbsCannotBeRevealed) {
  // Without a reveal nothing would call back later, so the screen has to close and lead to the
  // next wheel by itself.
  _near->HasReveal = false;
  Spin();
  Win(kOrb);
  AnswerStatus();
  Claim();
  EXPECT_FALSE(IsSpinOpen());
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::ZarnelWheelShop); });
  AnswerStatus();
}

TEST_F(ZarnelWheelSpinTest, SpinsAgainAfterAFailureIfTheSpinIsStillThere) {
  for (const bool wasPlayed : {false, true}) {
    SCOPED_TRACE(wasPlayed);
    auto& view = Spin();
    // The handle turns false once the screen is destroyed, which the plain reference could not
    // tell. It proves that a spin screen found open afterwards is a new one.
    const Handle<ZarnelWheelSpinView> failed = &view;
    // Whether the item is still held decides what a failed request means: if it is, the spin
    // screen opens again; if not, the spin was played and the next wheel's shop opens.
    if (wasPlayed) _near->Held.clear();
    _backend->Fail();
    EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_ZARNEL_WHEEL_COLLECT_FAILED_TO"));
    _stage.Wait(5);
    EXPECT_FALSE(failed);
    EXPECT_EQ(IsSpinOpen(), !wasPlayed);
    EXPECT_EQ(IsOpen(ViewDefinitions::ZarnelWheelShop), wasPlayed) << "the next wheel follows";
    _stage.Views().CloseCurrentViewOnLayer("Popups");
    _stage.Wait(1);
  }
}

TEST_F(ZarnelWheelSpinTest, FetchesWhatWasWonIfTheBackendNamesNoPrize) {
  Spin();
  Win("");
  AnswerStatus();
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_ZARNEL_WHEEL_COLLECT_FAILED_TO"));
  _stage.Wait(1);
  EXPECT_FALSE(IsSpinOpen());
  // The prizes are unknown here, so one fetch has to bring in what the backend has already paid.
  EXPECT_EQ(_near->TimesFetched, 1);
}

TEST_F(ZarnelWheelSpinTest, FetchesWhatWasWonIfTheScreenClosesEarly) {
  for (const bool isAnswered : {true, false}) {
    SCOPED_TRACE(isAnswered);
    Spin();
    const auto win = [this] {
      Win(kCoins);
      AnswerStatus();
    };
    if (isAnswered) win();
    _stage.Views().CloseCurrentViewOnLayer("Popups");
    _stage.Wait(1);
    if (!isAnswered) win();
    // Exactly one fetch is due whether the answer comes before or after the closing. The exchange
    // also resets the count for the second pass.
    EXPECT_EQ(std::exchange(_near->TimesFetched, 0), 1);
    EXPECT_THAT(TakeErrors(), IsEmpty());
  }
}

}  // namespace
}  // namespace qs::zarnel
