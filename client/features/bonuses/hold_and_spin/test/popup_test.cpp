/*
 * Plays the hold-and-spin popup on a test stage, from its opening to the moment its view is gone.
 * Opening the popup sends the collect request; the test answers it with a made-up game, lets the
 * stage run and reads the animator's flags, the counters and the wallets. Coins fly as payloads
 * that the fixture records, and a test must land them itself, usually through WaitForTheEnd. That
 * method also clears the flights, so several games can follow one another in a test.
 */
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/bonuses/hold_and_spin/test/hold_and_spin_fixture.h"
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_tier_view.h"
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_view.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::bonuses {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using ItemType = effects::CollectionItemType;

struct SkipLog final : Object, analytics::IQsAnalyticsModel {
  void LogBonusSkippedCompleted(const std::string& bonusType) override { Skipped.push_back(bonusType); }
  std::vector<std::string> Skipped;
};

struct HoldAndSpinTiers final : Object, rewards::FakeTierRewardsModel {};

// Hands out the task of the current source, so a test decides when the symbol arrives. A new
// source must be in place before the popup opens.
struct SeasonSymbols final : Object, seasons::FakeSeasonAssets {
  Task<std::shared_ptr<Texture>> GetHoldAndSpinSymbol(std::shared_ptr<rewards::RewardTier>) override {
    return Symbol.GetTask();
  }

  CompletionSource<std::shared_ptr<Texture>> Symbol;
};

// A result that the backend would send. The ids of the centre reel: 1 coins, 2 the trigger, 3 nothing.
std::string GameOf(int centrePrize, const std::string& spins = "null") {
  // The user part holds the balances after the win, 900 coins and 70 gems, whatever the game pays.
  // The wallets' checks expect these and not the sum of the prizes.
  return R"({"user": {"currencies": [{"type": "coins", "value": 900}, {"type": "gems", "value": 70}]}, "bonuses": [
    {"type": "zarnel_bonus", "result_data": {"center_reel_rewards": [{"id": 1, "type": "coins", "value": 500},
        {"id": 2, "triggers_side_reels": true, "rewards": []}, {"id": 3, "rewards": []}],
      "side_reel_rewards": [{"id": 1, "type": "coins", "value": 10}, {"id": 2, "type": "gems", "value": 5}],
      "full_reel_set_rewards": [{"type": "coins", "value": 1000}],
      "center_reel_prize_id": )" +
         std::to_string(centrePrize) + R"(, "spins": )" + spins + "}}]}";
}

// The first and last spins win nothing. The middle one wins 10 coins at each of two positions, 20
// in all, and puts the counter back to 3.
const std::string kSideSpins = R"([{"spins_left": 2}, {"spins_left": 3, "side_reel_prizes": [
    {"prize_id": 1, "position": 1}, {"prize_id": 1, "position": 6}]}, {"spins_left": 0}])";
// All six positions are filled in one spin: five times 10 coins and once 5 gems. The full set adds
// 1000, so 1050 coins are won.
const std::string kFullSet = R"([{"spins_left": 0, "side_reel_prizes": [
    {"prize_id": 1, "position": 1}, {"prize_id": 1, "position": 2}, {"prize_id": 1, "position": 3},
    {"prize_id": 1, "position": 4}, {"prize_id": 1, "position": 5}, {"prize_id": 2, "position": 6}]}])";

class HoldAndSpinPopup : public HoldAndSpinFixture {
 protected:
  HoldAndSpinPopup() {
    // Set on the shared facade and not in the container. The two texts let Counter() show which
    // form was chosen.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"POPUP:ZARNEL_BONUS_SPINS_LEFT_LABEL_SINGULAR", "spin"},
                                 {"POPUP:ZARNEL_BONUS_SPINS_LEFT_LABEL_PLURAL", "spins"}});
    Container& container = _stage.Container();
    container.Instance(_analytics).As<analytics::IQsAnalyticsModel>();
    container.Instance(_season).As<seasons::ISeasonAssetsDownloadManager>();
    container.Instance(_tiers).As<rewards::ITierRewardsModel>();
    container.Bind<rewards::HeldRewardsApi>().As<api::uncollected_rewards::IRewardsApi>();
    // All its interfaces but IZarnelBonusModel, which is real here.
    container.Bind<rewards::RewardOwners>()
        .As<rewards::IAllocatedItemsTimeExtensionModel, rewards::ICardCollection, collectables::ICollectablesModel,
            collectables::ICollectablesAlbumCardsModel, liveops::ILiveOpsModel,
            zarnel::IZarnelStrikesAsyncRewardsModel>();
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel"}) {
      app::BindSlot(container, each);
    }
    // Needs every binding above; the record further down must come later, when the models are
    // there to receive it.
    Composition::Initialize(container);
    Flights().RegisterTarget(ItemType::Coins, _stage.Canvas().Rect());
    Flights().FlyThroughPayload().OnChange += [this](Flight flight) {
      // The property can also change to an empty payload, which is no flight.
      if (flight) _flights.push_back(std::move(flight));
    };
    Receive(R"([{"type": "zarnel_bonus", "stack_count": 1, "max_bonus_stack_count": 3}])");
    // Completed without a texture, so that games do not wait for it unless a test puts in a new
    // source.
    _season->Symbol.TrySetResult(nullptr);
  }

  using Flight = effects::ICollectionAnimationModel::Payload;
  effects::ICollectionAnimationModel& Flights() { return _stage.Container().Get<effects::ICollectionAnimationModel>(); }

  // The popup starts the collection itself, so a collect request is waiting once it is open.
  void Open() { _view = &_stage.OpenView<HoldAndSpinBonusView>(views::ViewDefinitions::HoldAndSpinBonusView); }
  void Play(const std::string& game) {
    Open();
    AnswerCollect(game);
  }
  // Lands the coins as soon as they fly. Returns how many times they flew.
  std::size_t WaitForTheEnd() {
    std::size_t landed = 0;
    _stage.WaitUntil(
        [&] {
          // Goes on from the last landed flight, so each is completed once however often the
          // condition runs.
          for (; landed < _flights.size(); ++landed) Flights().CompleteCollectionAnimation(_flights[landed]);
          return !_view;
        },
        30);
    EXPECT_FALSE(Model().IsCollectionInProgress().Value());
    // The next game in the same test must not find old flights.
    _flights.clear();
    return landed;
  }
  template <class Wallet>
  std::int64_t Shown() {
    // The balance on display, which can lag behind what the backend has sent.
    return _stage.Container().Get<Wallet>().DisplayBalance().Value();
  }
  std::string Counter() {
    return _stage.TextOf(_view->SpinsLeftText) + " " + _stage.TextOf(_view->SpinsLeftDescription);
  }

  const std::shared_ptr<SkipLog> _analytics = Make<SkipLog>();
  std::shared_ptr<SeasonSymbols> _season = Make<SeasonSymbols>();
  const std::shared_ptr<HoldAndSpinTiers> _tiers = Make<HoldAndSpinTiers>();
  std::vector<Flight> _flights;
  Handle<HoldAndSpinBonusView> _view;
};

TEST_F(HoldAndSpinPopup, PlaysTheSideSpinsAndCountsTheWinsUp) {
  Open();
  // The number comes from the record's stack count of 1.
  EXPECT_EQ(Counter(), "1 spin");
  EXPECT_TRUE(Model().IsCollectionInProgress().Value());
  // Discards the requests made while opening, so the next check sees what follows the answer.
  Sent();
  AnswerCollect(GameOf(2, kSideSpins));
  EXPECT_THAT(Sent(), ElementsAre("status"));

  std::vector<std::string> counters;
  int resets = 0;
  _stage.WaitUntil(
      [&] {
        // Records changes alone, so the list does not depend on how many steps each number stays.
        if (counters.empty() || counters.back() != Counter()) counters.push_back(Counter());
        if (_view->LeftCounterReset->IsEmitting()) {
          ++resets;
          // Stopped by hand, so that one burst counts once and the next can be seen.
          _view->LeftCounterReset->Stop();
        }
        return _view->MainAnimator->GetBool("IsInWinMode");
      },
      30);
  // The centre spin uses up the single bonus, then its trigger grants 3. Each side spin takes one
  // off as it starts: 2, then 1, where the win resets it to 3, then 2. The last result leaves 0.
  // The singular text serves 0 as well as 1.
  EXPECT_THAT(counters, ElementsAre("0 spin", "3 spins", "2 spins", "1 spin", "3 spins", "2 spins", "0 spin"));
  // Once for the trigger, from 0 to 3, and once for the win, from 1 to 3.
  EXPECT_EQ(resets, 2);
  EXPECT_FALSE(_view->MainAnimator->GetBool("IsBigWin"));
  EXPECT_FALSE(_view->GemsAwarded->Owner().IsActive());

  // The answer has arrived with 900 coins, but the display waits for the coins to land.
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 0);
  _stage.WaitUntil([&] { return !_flights.empty(); });
  EXPECT_EQ(_view->CoinsAwarded->CurrentBalance(), 20);
  EXPECT_EQ(_flights[0]->From, _view->CoinsAwarded->Rect().Position());
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 0);
  EXPECT_EQ(WaitForTheEnd(), 1u);
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 900);
  // No gems were won, yet their balance from the answer is shown as well.
  EXPECT_EQ(Shown<wallet::IGemWalletModel>(), 70);
}

TEST_F(HoldAndSpinPopup, AddsTheFullSetToSevenWins) {
  Play(GameOf(2, kFullSet));
  _stage.WaitUntil([&] { return !_flights.empty(); }, 30);
  EXPECT_TRUE(_view->MainAnimator->GetBool("IsBigWin"));
  // 5 times 10 and the 1000 of the full set.
  EXPECT_EQ(_view->CoinsAwarded->CurrentBalance(), 1050);
  EXPECT_EQ(_view->GemsAwarded->CurrentBalance(), 5);
  EXPECT_TRUE(_view->GemsAwarded->Owner().IsActive());
  // One flight, although both coins and gems were won.
  EXPECT_EQ(WaitForTheEnd(), 1u);
}

TEST_F(HoldAndSpinPopup, PaysACentreWinFromItsReel) {
  Play(GameOf(1));
  _stage.WaitUntil([&] { return !_flights.empty(); }, 30);
  // Reel 1 is the centre and has the single position 0. A centre win needs neither the side reels
  // nor the win mode.
  EXPECT_EQ(_flights[0]->From, _view->SlotMachine->GetSlotPosition(1, 0));
  EXPECT_FALSE(_view->MainAnimator->GetBool("IsInSideReelsExpandedState"));
  EXPECT_FALSE(_view->MainAnimator->GetBool("IsInWinMode"));
  EXPECT_EQ(WaitForTheEnd(), 1u);
}

TEST_F(HoldAndSpinPopup, ClosesWhenNothingWasWon) {
  // Prize 3 exists but holds no rewards. The second game hits the trigger but has no side spins,
  // so it pays nothing either.
  Play(GameOf(3));
  EXPECT_EQ(WaitForTheEnd(), 0u);
  Play(GameOf(2, "[]"));
  EXPECT_EQ(WaitForTheEnd(), 0u);
}

// Taps the skip button from some moment on as often as it can.
TEST_F(HoldAndSpinPopup, EndsWheneverItIsSkipped) {
  for (const std::string& game : {GameOf(1), GameOf(2, kSideSpins)}) {
    // At 0 the taps come before the answer; at the other moments the answer is there first, and
    // the wait leads into ever later phases of the game.
    for (const float moment : {0.0f, 1.0f, 2.5f, 3.5f, 5.0f, 9.0f, 14.0f}) {
      for (const bool isPatient : {true, false}) {
        SCOPED_TRACE(std::to_string(moment) + (isPatient ? " once" : " often"));
        Open();
        if (moment > 0.5f) AnswerCollect(game);
        _stage.Wait(moment);
        // Stops as soon as the popup is gone, since its button goes with it.
        for (int tap = 0; tap < (isPatient ? 1 : 40) && _view; ++tap) {
          if (_stage.CanTap(_view->SkipButton)) _stage.Tap(_view->SkipButton);
          _stage.Step(2);
        }
        if (moment <= 0.5f) AnswerCollect(game);
        // Whatever was skipped, the win is paid, and paid once.
        ASSERT_EQ(WaitForTheEnd(), 1u);
      }
    }
  }
}

TEST_F(HoldAndSpinPopup, SkipsTheSpinsAndThenTheCounting) {
  Open();
  // Tapped before the answer; the request must be remembered until the game is known.
  _stage.Tap(_view->SkipButton);
  _stage.Wait(3);
  AnswerCollect(GameOf(2, kFullSet));
  EXPECT_TRUE(_view->MainAnimator->GetBool("IsSkipRequested"));
  // True straight after the answer, without any time for the spins.
  EXPECT_TRUE(_view->MainAnimator->GetBool("IsInWinMode"));
  std::size_t wins = 0;
  for (const auto& each : _view->SlotMachine->ReelRewardsViews) wins += each->Owner().ChildCount();
  // The trigger in the centre and the six side prizes: skipped spins still leave their wins on the
  // reels.
  EXPECT_EQ(wins, 7u);

  _stage.Wait(0.9f);
  // The button comes back between 0.9 and 1.1 seconds after the win mode began, so a hasty second
  // tap does not skip the counting too.
  EXPECT_FALSE(_stage.CanTap(_view->SkipButton));
  _stage.Wait(0.2f);
  _stage.Tap(_view->SkipButton);
  EXPECT_TRUE(_view->MainAnimator->GetBool("IsSkipWinAnimationRequested"));
  // The counter jumps to the final sum.
  EXPECT_EQ(_view->CoinsAwarded->CurrentBalance(), 1050);
  EXPECT_EQ(WaitForTheEnd(), 1u);
  EXPECT_THAT(_analytics->Skipped, ElementsAre("zarnel_bonus", "zarnel_bonus"));
}

TEST_F(HoldAndSpinPopup, ReportsAFailedCollectionAndCloses) {
  Open();
  // A skip that is already pending must not hide the failure.
  _stage.Tap(_view->SkipButton);
  _api->Collects.back().TrySetException(std::make_exception_ptr(Exception("refused")));
  // An assertion that ends the test, because the lines below read the first report.
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_TRUE(_stage.Errors().Reports[0].Reported.IsEqual(errors::Error::InvalidBonus()));
  // Stands for the player dismissing the message; after it the popup closes without a flight.
  _stage.Errors().Reports[0].Callback();
  EXPECT_EQ(WaitForTheEnd(), 0u);
}

TEST_F(HoldAndSpinPopup, DropsAnAnswerThatComesAfterItsEnd) {
  // The refused round comes first: its zeros hold just as long as no answer has filled the
  // wallets.
  for (const bool isRefused : {true, false}) {
    Open();
    _stage.Views().CloseView(*_view);
    WaitForTheEnd();
    Sent();
    // The cast makes both branches void, as the conditional operator requires here.
    isRefused ? static_cast<void>(_api->Collects.back().TrySetException(std::make_exception_ptr(Exception("refused"))))
              : AnswerCollect(GameOf(1));
    _stage.Step(10);
    EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
    EXPECT_THAT(Sent(), IsEmpty());
    // The popup ignores the late answer, but the balances in it still reach the wallets and are
    // shown.
    EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), isRefused ? 0 : 900);
    EXPECT_EQ(Shown<wallet::IGemWalletModel>(), isRefused ? 0 : 70);
  }
}

TEST_F(HoldAndSpinPopup, ShowsTheBalancesWhenItIsClosedEarly) {
  Play(GameOf(1));
  // Closed with the win still unpaid on screen: no coins fly, and the balance must not wait for
  // them.
  _stage.Views().CloseView(*_view);
  EXPECT_EQ(WaitForTheEnd(), 0u);
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 900);
}

TEST_F(HoldAndSpinPopup, WaitsForTheSeasonsSymbol) {
  for (const bool hasSymbol : {true, false}) {
    // Replaces the completed source of the fixture, so the popup has to wait for this one.
    _season->Symbol = {};
    Play(GameOf(1));
    _stage.Wait(5);
    // The answer came 5 seconds ago, yet no win is paid while the symbol is pending.
    EXPECT_THAT(_flights, IsEmpty());
    const auto symbol = Make<Texture>(2, 2);
    // Read before the symbol arrives, to show later that the shared configuration was left as it
    // was and the season's image went elsewhere.
    const auto original = _view->SlotMachineConfiguration->ReelDataProviders[0].Original().WinImages[0].Sprite.Get();
    hasSymbol ? _season->Symbol.TrySetResult(symbol)
              : _season->Symbol.TrySetException(std::make_exception_ptr(Exception("no bundle")));
    EXPECT_EQ(_view->BonusSymbols[0]->GetSprite() && _view->BonusSymbols[0]->GetSprite()->From == symbol, hasSymbol);
    EXPECT_EQ(_view->SlotMachineConfiguration->ReelDataProviders[0].Original().WinImages[0].Sprite.Get(), original);
    // A symbol that fails to load does not stop the game; it goes on without it.
    EXPECT_EQ(WaitForTheEnd(), 1u);
  }
}

TEST_F(HoldAndSpinPopup, ShowsThePlayersTier) {
  _season->Badge = std::make_shared<Sprite>();
  const auto part = GrowTemplate<HoldAndSpinBonusTierView>();
  const auto tier = std::make_shared<rewards::RewardTier>();
  for (const int index : {0, 1}) {
    // The tier is changed before the popup opens. Index 0 is the first tier and has a text of its
    // own; index 1 uses the text for the others.
    tier->TierIndex = index;
    _tiers->ShownTier.Set(tier);
    Open();
    auto& view = *Instantiate(*part, &_view->Owner()).Get<HoldAndSpinBonusTierView>();
    // The tier's view is not part of the popup opened here, so it is made from the template and
    // attached by hand.
    _view->AddSubView(view);
    EXPECT_EQ(view.TierOneImage->GetSprite(), _season->Badge);
    EXPECT_EQ(view.TierOneTextContainer->IsActive(), index == 0);
    EXPECT_EQ(view.OtherTiersTextContainer->IsActive(), index == 1);
    // A game without a win ends without a flight and clears the stage for the next tier.
    AnswerCollect(GameOf(3));
    WaitForTheEnd();
  }
}

}  // namespace
}  // namespace qs::bonuses
