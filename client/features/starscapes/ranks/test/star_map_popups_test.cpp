/*
 * Follows the popups around the star map: the info pages, the introduction with its welcome
 * rewards, and the completed constellation. Each test scripts the backend, opens a popup by
 * payload, command or debug command, taps through it and checks which view comes next. The fixture
 * opens views and waits for them. A derived fixture adds the steps for completing and claiming a
 * constellation.
 */
#include <gmock/gmock.h>

#include "client/core/debug/testing/console_commands.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_complete_constellation_model.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/ranks/testing/ranks_stage.h"
#include "client/features/starscapes/ranks/ui/complete_constellation_popup.h"
#include "client/features/starscapes/ranks/ui/starscapes_info_popup.h"
#include "client/features/starscapes/ranks/ui/starscapes_on_boarding_popups.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

class StarMapPopupsTest : public testing::Test {
 protected:
  // The view has to be open already, because front() needs at least one.
  template <class T>
  T& Shown() {
    return *_stage.All<T>().front();
  }
  // Returns once the view is there, so Shown can be called straight after it.
  void Open(const views::CataloguedView& view, std::shared_ptr<views::IPayloadInjector> payload = nullptr) {
    _stage.Get<views::IQuellstarViewManager>().OpenView(view, {.Payload = std::move(payload)});
    _stage.WaitForView(*view);
  }
  void WaitUntilClosed(const views::CataloguedView& view) {
    _stage.WaitUntil([&] { return !_stage.IsOpen(*view); });
  }
  // Takes the inside of the JSON array, so several rewards are passed as objects with commas
  // between them.
  void AnswerWelcome(const std::string& rewards) {
    _stage.Backend().Answer(RanksStage::kUncollected, {.Body = R"({"uncollected_rewards": [)" + rewards + "]}"});
  }

  RanksStage _stage;
};

TEST_F(StarMapPopupsTest, InfoOpensOnTheWantedPage) {
  _stage.StartWithMap();
  Open(ViewDefinitions::StarscapesInfo, views::Payload(StarscapesInfoPage::Rewards));
  auto& pages = Shown<StarscapesScrollablePagesView>();
  // Draws the pages as text, with a star for each active one. Of four pages with the second
  // active, this gives "-*--".
  const auto shown = [&] {
    std::string active;
    for (const auto& each : pages.PageViews) active += each->Owner().IsActive() ? '*' : '-';
    return active;
  };
  // Lets a frame pass before the pages are checked.
  _stage.Step();
  const std::string second = "-*" + std::string(pages.PageViews.size() - 2, '-');
  EXPECT_EQ(shown(), second);
  // These are the indices just outside the range on either side. Both leave the page as it was.
  for (const int ignored : {-1, static_cast<int>(pages.PageViews.size())}) {
    pages.SetPageIndex(ignored);
    EXPECT_EQ(shown(), second) << ignored;
  }
  _stage.Tap("StarscapesInfoView/_closeButton");
  WaitUntilClosed(ViewDefinitions::StarscapesInfo);
}

TEST_F(StarMapPopupsTest, IntroductionLeadsToTheMapAndItsWelcomeRewards) {
  AnswerWelcome(R"({"uncollected_reward_id": 7, "source": "starscapes_onboarding",
                    "item": {"id": 1, "type": "coins", "value": 100}})");
  _stage.StartWithMap();
  Open(ViewDefinitions::StarscapesOnBoadingIntro);
  _stage.Tap("StarscapesOnBoardingIntroView/OnBoardingButton");
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);
  EXPECT_THAT(_stage.Logged("Onboarding"), testing::SizeIs(1));

  // Nothing opens this popup by hand: arriving at the home with an uncollected onboarding reward
  // is enough.
  _stage.WaitForView(*ViewDefinitions::StarscapesOnBoardingReward);
  auto& welcome = Shown<StarscapesOnBoardingRewardView>();
  EXPECT_EQ(_stage.TextOf({welcome, "StarLevel"}), "2");
  EXPECT_TRUE(_stage.Find({welcome, "SubHeaderOldUser"}).IsActive());
  EXPECT_FALSE(_stage.Find({welcome, "SubHeaderNewUser"}).IsActive());
  // Going back must not dismiss the rewards. The claim below needs the popup to be open still.
  _stage.PressBack();
  _stage.Wait(1);
  // Set before the tap, which sends the request.
  _stage.Backend().Answer(RanksStage::kCollect, {.Body = "{}"});
  _stage.Tap(welcome.ClaimButton);
  _stage.WaitForView(*ViewDefinitions::StarscapesInfo);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::StarscapesOnBoardingReward));
  // One claim sends one request, and the press of the back button sent none.
  EXPECT_EQ(_stage.Backend().Sent(RanksStage::kCollect).size(), 1u);
}

TEST_F(StarMapPopupsTest, WelcomeRewardsCanBeClaimedAgainAfterAFailure) {
  // The item is listed before the coins on purpose, so that the order of the claim differs from
  // the order of the answer.
  AnswerWelcome(R"({"uncollected_reward_id": 7, "source": "starscapes_onboarding",
                    "item": {"id": 1, "type": "allocated_item", "value": {}}},
                   {"uncollected_reward_id": 8, "source": "starscapes_onboarding",
                    "item": {"id": 2, "type": "coins", "value": 100}})");
  _stage.StartWithMap();
  _stage.Container().Resolve<IOpenStarscapesHomeCommand>()->Execute("");
  _stage.WaitForView(*ViewDefinitions::StarscapesOnBoardingReward);
  auto& welcome = Shown<StarscapesOnBoardingRewardView>();
  // Announced before the claim, since the refused request reports this error.
  _stage.ExpectError("HTTP error 400");
  _stage.Backend().Answer(RanksStage::kCollect, {.Status = 400});
  _stage.Tap(welcome.ClaimButton);
  // The button is locked within the tap itself, before the answer arrives, so a second tap can't
  // claim twice. The failure unlocks it.
  EXPECT_FALSE(welcome.ClaimButton->Interactable);
  _stage.WaitUntil([&] { return _stage.Shows("ERROR_"); });
  EXPECT_TRUE(welcome.ClaimButton->Interactable);
  EXPECT_EQ(_stage.Backend().Sent(RanksStage::kCollect).front().Parameter("uncollected_reward_ids[]"), "8")
      << "items come last";
}

TEST_F(StarMapPopupsTest, WelcomeRewardsThatAreCollectedOnlyFly) {
  _stage.StartWithMap();
  const auto gift = std::make_shared<api::shared::UncollectedReward>();
  gift->Item = rewards::samples::Coins(100);
  // A reward that is already collected must not be requested again. The popup still shows it and
  // closes after the tap.
  gift->Collected = true;
  Open(ViewDefinitions::StarscapesOnBoardingReward,
       views::Payload(std::vector<std::shared_ptr<rewards::IUncollectedReward>>{gift}));
  _stage.Tap(Shown<StarscapesOnBoardingRewardView>().ClaimButton);
  WaitUntilClosed(ViewDefinitions::StarscapesOnBoardingReward);
  EXPECT_TRUE(_stage.Backend().Sent(RanksStage::kCollect).empty());
}

// Completes constellations through the command that the game uses, then claims them to see which
// view follows.
class CompleteConstellationTest : public StarMapPopupsTest {
 protected:
  void Complete(std::shared_ptr<Constellation> constellation) {
    _stage.Container().Resolve<ShowCompleteConstellationPopupCommand>()->Execute(std::move(constellation));
    _stage.WaitForView(*ViewDefinitions::CompleteConstellationPopup);
  }
  void Claim() { _stage.Tap("CompleteConstellationPopupView/_claimButton"); }
  // The stage has to be started first. This also leaves sector 2 loaded and current.
  std::shared_ptr<Constellation> LoadCrown() {
    auto& sectors = _stage.Get<StarscapesSectorModel>();
    _stage.Await(sectors.LoadSector(2));
    _stage.Await(sectors.LoadConstellation(20));
    return sectors.CurrentConstellation();
  }
  // The presenter's view adds a rank widget for a regular constellation and none for a temporal
  // one, so this is 1 or 0.
  std::size_t Widgets() {
    return _stage.Find("CompleteConstellationPopupView").GetAllInChildren<StarscapesRankWidgetView>().size();
  }
};

TEST_F(CompleteConstellationTest, LeadsBackToTheMap) {
  _stage.AnswerRank(4, 320, "unlocked");
  // The reward is a pack because the claimed event counted below is raised for packs.
  _stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = R"({"constellations": [{"admin_id": 20,
      "stars": [], "rewards": [{"type": "reward_pack", "value": {"asset_id": "reward_pack_gold"}}]}]})"});
  _stage.StartWithRanks();
  int orbs = 0;
  _stage.Get<StarscapesCompleteConstellationModel>().CompleteConstellationRewardsClaimed += Action([&] { ++orbs; });

  Complete(LoadCrown());
  EXPECT_EQ(Widgets(), 1u);
  _stage.PressBack();
  _stage.Wait(1);
  // The rank rises while the popup is open. The claim has to notice that, although the popup asked
  // for the rank when it opened.
  _stage.Get<seasons::IBattlePassesModel>().BattlePassNewStarscapesRankReached();
  Claim();
  _stage.WaitForView(*ViewDefinitions::StarscapesGeneralRankLevelUpPopup);
  // The level-up popup doesn't replace the way back: the sector of the constellation opens too.
  _stage.WaitForView(*ViewDefinitions::StarscapesSectorView);
  EXPECT_EQ(orbs, 1);

  // A failed refresh doesn't hold the player up.
  _stage.Backend().Answer(RanksStage::kUncollected, {.Status = 400});
  // A seasonal constellation is temporal, so it shows no rank widget and leads to its own popup
  // instead of a sector.
  Complete(_stage.Get<StarscapesData>().SeasonalConstellations().front());
  EXPECT_EQ(Widgets(), 0u);
  Claim();
  _stage.WaitForView(*ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup);
  // The earlier rise has been shown and must not be celebrated a second time.
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::StarscapesGeneralRankLevelUpPopup));
  EXPECT_EQ(orbs, 1);
}

TEST_F(CompleteConstellationTest, LeadsToTheHomeOfTheMapIfNoSectorIsOpen) {
  // No sector is loaded here, so the claim has no sector view to return to.
  _stage.StartWithMap();
  debug::ConsoleCommands(_stage.Container(), "StarscapesHomeDebugCommand").Run("OpenConstellationCompletedPopup", {});
  _stage.WaitForView(*ViewDefinitions::CompleteConstellationPopup);
  Claim();
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);
}

}  // namespace
}  // namespace qs::starscapes
