/*
 * Drives the orb odds popup from its opening to its closing against a held backend. Most tests
 * open the view with pack ids, answer the request with JSON and compare the names of the reward
 * templates, texts and overlays that appear. Others set up an item or a row directly, to check the
 * order of packs and the scroll arithmetic without a request. Errors, restarts and warnings are
 * recorded by the stage and the fixture, so failures can be checked as well.
 */
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/fake_cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/rewards/odds/test/odds_test.h"
#include "client/features/rewards/odds/ui/orb_odds_information_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/log_lines.h"

namespace qs::rewards {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using views::ViewDefinitions;

// One object plays both the list of running events and the store of pictures, so the address in
// the event and the address that yields the picture are the same string. What the popup does not
// need here returns null or false.
struct Picnic final : Object, liveops::FakeLiveOpsModel, assets::ITextureDownloadModel {
  using Texture = std::shared_ptr<IPromise<std::shared_ptr<qs::Texture>>>;
  using Cached = std::shared_ptr<assets::ICachedTexture>;

  Picnic() {
    Events.push_back(std::make_shared<liveops::LiveOpsActiveEvent>());
    Events[0]->InternalName = "picnic";
    Events[0]->EventButtonUrl = "https://pictures.test/picnic.png";
  }
  Texture GetTexture(const std::string&) override { return nullptr; }
  Cached GetCachedTexture(const std::string& url) override {
    // Only the event's own address yields the picture. Asking with another one gets null and
    // leaves the count of holders at 0.
    return url == Events[0]->EventButtonUrl ? Picture : nullptr;
  }
  Cached GetFreshCachedTexture(const std::string&) override { return nullptr; }
  bool IsCachedTextureInUse(const std::string&) const override { return false; }

  std::shared_ptr<assets::FakeCachedTexture> Picture = Make<assets::FakeCachedTexture>();
};

class OddsPopupTest : public OddsTest {
 protected:
  using RewardView = RewardPackDropRatesRewardView;

  OddsPopupTest() {
    // These services are reached through a static instance and not through the stage's container,
    // so they are set here, before a test opens a view.
    auto& services = utils::ApplicationFacade::Instance();
    services.LocalizationManager = localisation::MakeTexts({});  // shows each key in brackets
    services.LiveOpsModel = _picnic;
    services.TextureDownloadModel = _picnic;
  }

  // Open({}) passes an empty list and not the default of one id, which is how a test opens the
  // popup without ids. The request is still unanswered when this returns.
  OrbOddsInformationView& Open(std::vector<int> ids = {1}) {
    return _stage.OpenView<OrbOddsInformationView>(ViewDefinitions::OrbOddsInformationView,
                                                   {.Payload = views::Payload(std::move(ids))});
  }
  OrbOddsInformationView& OpenWith(const std::string& packs) {
    auto& view = Open();
    Answer(packs);
    return view;
  }
  // A skeleton's copy has the name of its template.
  static std::vector<std::string> RewardsIn(const Handle<GameObject>& container) {
    std::vector<std::string> names;
    // A hidden container counts as empty, so the tests compare what the player sees and not what
    // happens to be in the hierarchy.
    if (!container->IsActive()) return names;
    for (const auto* each : container->GetAllInChildren<RewardView>()) names.push_back(each->Name());
    return names;
  }

  const std::shared_ptr<Picnic> _picnic = Make<Picnic>();
  const LogLines _warnings{LogLevel::Warn};
};

// The rows also fix the format of the chance: 0.005 keeps its decimal as "0.5%", while 0.999 is
// cut to "99%" and not rounded up to 100. The 0.1 after it is ignored, missing chances read as
// "0%", and a label shows no percentage.
TEST_F(OddsPopupTest, ShowsEachKindOfRewardWithItsChanceAndItsHint) {
  const struct {
    const char* Chance;
    const char* Template;
    const char* Percentage;
    const char* Hint;
  } cases[] = {
      {R"("type": "coins", "chances": [0.3])", "CoinsRewardTemplate", "30%", "COINS_HINT"},
      {R"("type": "gems", "chances": [0.005])", "GemsRewardTemplate", "0.5%", "STELLAR_POINTS_HINT"},
      {R"("type": "zarnel", "chances": [0.999, 0.1])", "ZarnelRewardTemplate", "99%", "ZARNEL_HINT"},
      {R"("type": "extra_zarnel_bonus")", "BonusPlayRewardTemplate", "0%", "BONUS_READY_HINT"},
      {R"("type": "allocated_item", "allocated_item_type": "zarnel_multiplier", "chances": [0.15])",
       "ZarnelBoostRewardTemplate", "15%", "ZARNEL_BOOST_HINT"},
      {R"("type": "allocated_item", "allocated_item_type": "label", "chances": [0.15])", "ZappyTemplate", "",
       "ZAPPY_HINT"},
      {R"("type": "collectables_box", "collectable_item_category": "standard")", "PrestigeCardTemplate", "0%",
       "ASSET_CARD_HINT"},
      {R"("type": "collectables_box", "collectable_item_category": "special")", "JackpotCardTemplate", "0%",
       "JACKPOT_CARD_HINT"},
      {R"("type": "collectables_box", "collectable_item_category": "wildcard")", "WildcardCardTemplate", "0%",
       "WILDCARD"},
      {R"("type": "liveops_collectible", "lo_event_internal_name": "picnic")", "LiveOpsItemRewardTemplate", "0%",
       "EVENT_ITEM_HINT"},
      {R"("type": "currency", "currency_type": "normal_shards")", "NormalShardTemplate", "0%", "NORMAL_SHARDS_HINT"},
      {R"("type": "currency", "currency_type": "special_shards")", "SpecialShardTemplate", "0%", "SPECIAL_SHARDS_HINT"},
      {R"("type": "currency", "currency_type": "gems_common_charm_9_fragment")", "ShardFragmentRewardTemplate", "0%",
       ""},
  };
  std::string packs;
  // Each reward gets a pack of its own. In a shared pack the rewards would be sorted by chance,
  // and the index into the table would no longer match.
  for (const auto& each : cases)
    packs += (packs.empty() ? "" : ",") + Pack(1, "x", "{" + std::string(each.Chance) + "}");
  auto& view = OpenWith(packs);

  const auto shown = view.Owner().GetAllInChildren<RewardView>();
  // Stops the test on a difference, since the loop below uses one index for both arrays.
  ASSERT_EQ(shown.size(), std::size(cases));
  for (std::size_t i = 0; i < shown.size(); ++i) {
    SCOPED_TRACE(cases[i].Chance);
    EXPECT_EQ(shown[i]->Name(), cases[i].Template);
    EXPECT_EQ(shown[i]->ChanceText->GetText(), cases[i].Percentage);
    shown[i]->IconButton->Click();
    // The one tooltip is moved from reward to reward, so its parent tells which click it answered.
    EXPECT_EQ(view.Tooltip->Owner().Parent(), shown[i]->TooltipAnchor.Get());
    const std::string key = cases[i].Hint;
    // The fragment has no hint, and its tooltip must be blank instead of still showing the text of
    // the reward clicked before it.
    EXPECT_EQ(view.Tooltip->Hint->GetText(), key.empty() ? "" : "[POPUP:SHOP_BUNDLE_ODDS_INFO_" + key + "]");
  }
  _stage.Step();
  // Exactly one reward in the table belongs to an event, so one holder means that its picture was
  // requested by the right address and is held once.
  EXPECT_EQ(_picnic->Picture->Holders, 1);
}

// The first pack mixes permanent rewards, a time-limited card, an event that is not running and a
// currency without a template. The second has a single permanent reward.
TEST_F(OddsPopupTest, ListsTheLikeliestFirstAndTheTimeLimitedApart) {
  auto& view = OpenWith(Pack(1, "reward_pack_gold", R"(
          {"type": "allocated_item", "allocated_item_type": "label", "chances": [0.9]},
          {"type": "allocated_item", "allocated_item_type": "label", "chances": [0.4]},
          {"type": "zarnel", "chances": [0.3]}, {"type": "coins", "chances": [0.5]}, {"type": "gems", "chances": [0.3]},
          {"type": "collectables_box", "collectable_item_category": "standard", "chances": [0.1]},
          {"type": "liveops_collectible", "lo_event_internal_name": "over", "chances": [0.2]},
          {"type": "currency", "currency_type": "rubies", "chances": [0.2]})") +
                        "," + Pack(2, "reward_pack_bronze", R"({"type": "coins"})"));
  const auto packs = view.Owner().GetAllInChildren<RewardPackDropRatesItemInfoView>();
  ASSERT_EQ(packs.size(), 2u);
  EXPECT_EQ(packs[0]->PackName->GetText(), "reward_pack_gold orb");
  // Coins at 0.5 come before zarnel and gems, which tie at 0.3 and keep the order of the answer.
  // The labels follow another rule: even the one with 0.9 does not come first.
  EXPECT_THAT(RewardsIn(packs[0]->PermanentRewards),
              ElementsAre("CoinsRewardTemplate", "ZappyTemplate", "ZarnelRewardTemplate", "GemsRewardTemplate",
                          "ZappyTemplate"));
  // The collectible of the event "over" belongs here too, but only "picnic" is running, so it gets
  // no view and a warning instead.
  EXPECT_THAT(RewardsIn(packs[0]->TimeLimitedRewards), ElementsAre("PrestigeCardTemplate"));
  EXPECT_TRUE(packs[0]->TimeLimitedHeader->IsActive());
  // A reward without a view is skipped with a warning, and the others in its pack are still shown.
  EXPECT_THAT(_warnings(),
              testing::AllOf(Contains(HasSubstr("There is no defined reward chance view for the type Currency")),
                             Contains(HasSubstr("The view from Currency is null")),
                             Contains(HasSubstr("The view from LiveopsCollectible is null"))));

  EXPECT_THAT(RewardsIn(packs[1]->PermanentRewards), ElementsAre("CoinsRewardTemplate"));
  // Without time-limited rewards both the container and its header are hidden, so no heading
  // stands over an empty space.
  EXPECT_FALSE(packs[1]->TimeLimitedRewards->IsActive());
  EXPECT_FALSE(packs[1]->TimeLimitedHeader->IsActive());
}

// Rewards are converted while the popup reads them, so the unknown "badge" throws in the middle of
// pack a. Its coins are left out as well, although they could be read, and pack b is not affected.
TEST_F(OddsPopupTest, LeavesOutTheRewardsOfAPackThatItCannotRead) {
  auto& view =
      OpenWith(Pack(1, "a", R"({"type": "coins"}, {"type": "badge"})") + "," + Pack(2, "b", R"({"type": "gems"})"));
  // The loading panel is hidden only after Configure has returned, so this shows that the
  // exception did not get out of it.
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  EXPECT_THAT(RewardsIn(&view.Owner()), ElementsAre("GemsRewardTemplate"));
  EXPECT_THAT(_warnings(),
              Contains(HasSubstr("The rewards of a cannot be shown: Unable to create drop rate for badge")));
}

// The answer has the order gold, bronze, mythic, and the item must show mythic, gold, bronze.
TEST_F(OddsPopupTest, ListsThePacksOfOneItemFromTheRarest) {
  Spawn(Model().GetRewardPackDropRates({1}));
  Answer(Pack(1, "reward_pack_gold", "") + "," + Pack(2, "reward_pack_bronze", "") + "," +
         Pack(3, "reward_pack_mythic", ""));
  // A copy, so that the null added next does not get into the model's own list. The item has to
  // skip that null.
  auto packs = Model().DropRates();
  packs.push_back(nullptr);
  auto& item = _stage.Open<RewardPackDropRatesItemView>();
  item.Initialise(packs, true);
  EXPECT_TRUE(item.Highlight->IsActive());
  EXPECT_TRUE(item.InfoHeader->IsActive());
  std::vector<std::string> names;
  for (const auto* each : item.Owner().GetAllInChildren<RewardPackDropRatesItemInfoView>()) {
    names.push_back(each->PackName->GetText());
  }
  EXPECT_THAT(names, ElementsAre("reward_pack_mythic orb", "reward_pack_gold orb", "reward_pack_bronze orb"));

  auto& empty = _stage.Open<RewardPackDropRatesItemView>();
  // No packs at all is valid too. The flag of the selected item switches its highlight and its
  // header together.
  empty.Initialise({}, false);
  EXPECT_FALSE(empty.Highlight->IsActive());
  EXPECT_FALSE(empty.InfoHeader->IsActive());
}

// Makes the protected method callable, so the test can choose the selected index itself.
struct RowOfItems final : RewardPackDropRatesView {
  using RewardPackDropRatesView::SetupScrollView;
};

// With items of 300 and margins of 20, three make 940 and five make 1540. The cases cover a stop
// at the right end, a stop at the left end, an item exactly in the middle and a row that need not
// scroll.
TEST_F(OddsPopupTest, CentresTheSelectedItemAsFarAsTheRowAllows) {
  const struct {
    int Items;
    int Selected;
    float Width;  // of the visible part
    float ExpectedRow;
    float ExpectedPosition;
  } cases[] = {{3, 2, 600, 940, -340}, {3, 0, 600, 940, 0}, {5, 2, 600, 1540, -470}, {2, 1, 700, 100, 7}};
  for (const auto& each : cases) {
    auto& view = _stage.Open<RowOfItems>();
    const auto item = GrowTemplate<RewardPackDropRatesItemView>();
    item->Rect().SetSize(Axis::Horizontal, 300);
    view.ItemTemplate.Set(item);
    view.Scroll->Rect().SetSize(Axis::Horizontal, each.Width);
    // Without a separate viewport the visible width is the one set on the scroll rect above; the
    // expected -340 is 600 - 940.
    view.Scroll->Viewport = nullptr;
    // An unusual start shows what is left alone: the 8 must survive in every case, and the 7 in
    // the last one, where the row fits.
    view.Scroll->Content->SetAnchoredPosition({7, 8});
    for (int i = 0; i < each.Items; ++i) view.CreateDropRatesItemView({}, false);
    view.SetupScrollView(each.Selected);
    EXPECT_EQ(view.ItemContainer->Size().X, each.ExpectedRow);
    EXPECT_EQ(view.Scroll->Content->AnchoredPosition(), Vector2(each.ExpectedPosition, 8));
  }
}

// The first half moves the hint by one unit around each edge of the visible part. The second half
// checks that the explanation replaces the hint, and which input closes it.
TEST_F(OddsPopupTest, HidesTheHintWhenItsRewardScrollsAwayAndBehindTheExplanation) {
  auto& view = OpenWith(Pack(1, "a", R"({"type": "coins"})"));
  auto& reward = *view.Owner().GetInChildren<RewardView>();
  auto& item = *view.Owner().GetInChildren<BaseDropRatesItemView>();
  // Opens the hint, places its upper edge the given distance below the top of the viewport and
  // reports a scroll. Returns whether the hint is still there.
  const auto showHintAt = [&](float top) {
    reward.IconButton->Click();
    const auto viewport = item.InfoScroll->View().WorldCorners();
    auto& tooltip = view.Tooltip->Rect();
    // A fixed height makes the lower limit predictable: the lower edge lies at top + 10.
    tooltip.SetSize(Axis::Vertical, 10);
    // Moves by the difference between the wanted and the present upper edge, so it does not matter
    // where the tooltip's pivot is.
    tooltip.SetPosition(tooltip.Position() + Vector3(0, viewport[1].Y - top - tooltip.WorldCorners()[1].Y));
    // Called by hand, since the test moves the tooltip and not the list, and nothing else would
    // make the view check the position.
    item.InfoScroll->ValueChanged({});
    return view.Tooltip->IsActive();
  };
  const float height = item.InfoScroll->View().Size().Y;
  EXPECT_TRUE(showHintAt(1));
  EXPECT_FALSE(showHintAt(-1));
  // The lower edge is at height - 11 + 10, one unit inside. With height - 9 below it is one unit
  // outside.
  EXPECT_TRUE(showHintAt(height - 11));
  EXPECT_FALSE(showHintAt(height - 9));

  // Shows the hint again, as the last scroll hid it. Otherwise the check in the loop would pass
  // without the explanation having hidden anything.
  reward.IconButton->Click();
  for (const auto* button : {&view.InfoPanel->OkButton, &view.InfoPanel->CloseButton}) {
    view.Owner().GetInChildren<RewardPackDropRatesItemInfoView>()->TimeLimitedInfoButton->Clicked();
    EXPECT_FALSE(view.Tooltip->IsActive());
    EXPECT_TRUE(view.InfoPanel->Container->IsActive());
    (*button)->Click();
    EXPECT_FALSE(view.InfoPanel->Container->IsActive());
  }
  view.InfoPanel->SetActive(true);
  _stage.PressBack();
  EXPECT_FALSE(view.InfoPanel->Container->IsActive());
  // Gives the popup time to close in case the key had reached it as well; checked at once, a popup
  // on its way out might still count as open.
  _stage.Wait(1);
  EXPECT_TRUE(_stage.Views().IsViewOpen(*ViewDefinitions::OrbOddsInformationView)) << "the key closes one at a time";
}

// The two failures differ in their callback: without ids it closes the popup, after a failed
// request it restarts the app.
TEST_F(OddsPopupTest, ReportsMissingIdsAndFailedRequests) {
  const Handle withoutIds = &Open({});
  EXPECT_THAT(_api->Sent, IsEmpty());
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_TRUE(_stage.Errors().Reports[0].Reported.IsEqual(errors::Error::GenericError()));
  // Loading is switched on before the ids are checked, and the error path leaves it on, so no
  // empty popup shows behind the message.
  EXPECT_TRUE(withoutIds->LoadingPanel->IsActive());
  _stage.Errors().Reports[0].Callback();
  // The handle becomes null when the view is gone, which is how the test sees that the callback
  // closed it.
  _stage.WaitUntil([&] { return !withoutIds; });

  auto& view = Open({4, 2});
  // The ids reach the backend in the order given, neither sorted nor split into several requests.
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(4, 2)));
  Fail();
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  ASSERT_EQ(_stage.Errors().Reports.size(), 2u);
  // Index 1, because the report of the first half is still in the list.
  _stage.Errors().Reports[1].Callback();
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
}

// Covers both outcomes, since Fetch must leave before it looks at either: a late answer has no
// view to fill, and a late failure must not interrupt the player.
TEST_F(OddsPopupTest, IgnoresAnAnswerThatArrivesAfterItIsClosed) {
  for (const bool isFailure : {false, true}) {
    const Handle view = &Open();
    _stage.Tap(view->CloseButton);
    // The view has to be gone before the answer is given, or the test would only cover a popup
    // that is still open.
    _stage.WaitUntil([&] { return !view; });
    isFailure ? Fail() : Answer(Pack(1, "a", R"({"type": "coins"})"));
  }
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

}  // namespace
}  // namespace qs::rewards
