/*
 * Drives the upsale popup on a whole view stage, from opening through purchase and spin to
 * collection and closing. A test calls Open, starts a purchase with the button and ends it through
 * the HeldPurchase kept in Neighbours, then steps the engine until the expected state or view
 * appears. Purchases, the rewards API and the odds are answered by the test, whereas wallets and
 * reward collection are real. The fixture for endings also checks that a popup that is gone has
 * released the blocks it held.
 */
#include <gmock/gmock.h>

#include "base/promise_utils.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_model.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/store/testing/held_purchase.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/features/store/upsale/testing/sample_upsale_offer.h"
#include "client/features/store/upsale/ui/upsale_orbs_info_popup.h"
#include "client/features/store/upsale/ui/upsale_slot_view.h"
#include "client/features/store/upsale/upsale_event_payload.h"
#include "client/features/store/upsale/upsale_slot_view_config.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/scene.h"
#include "engine/testing/log_lines.h"

namespace qs::store {
namespace {

using errors::PaymentError;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using views::ViewDefinitions;
using State = UpsaleSlotViewState;

// The features around the popup.
struct Neighbours final : Object,
                          IdleStoreModel,
                          app::ICatalogReloadManager,
                          collectables::IOpenCollectablesCommand,
                          rewards::IAllocatedItemTimeExtensionAnimationModel,
                          rewards::IRewardPackDropRatesModel,
                          zarnel::IZappyWinMetadataStore {
  using Interfaces =
      TypeList<IStoreModel, ICatalogReloadManager, IOpenCollectablesCommand, IAllocatedItemTimeExtensionAnimationModel,
               IRewardPackDropRatesModel, IZappyWinMetadataStore>;

  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct>) override {
    // Purchases are kept in a list, so a test can count them and still end an earlier one after
    // its popup has gone.
    return Purchases.emplace_back(Make<HeldPurchase>());
  }
  // This is a flag and not a counter: one unblock clears it, however many blocks came before.
  void BlockCatalogReload() override { AreCatalogsBlocked = true; }
  void UnBlockCatalogReload() override { AreCatalogsBlocked = false; }
  bool IsCatalogReloadBlocked() const override { return AreCatalogsBlocked; }
  std::shared_ptr<IPromise<>> ReloadCatalogs(std::vector<std::string>, std::vector<std::string>) override {
    return FulfilledPromise();
  }
  Task<> StartupAsync(CancellationToken) override { co_return; }
  void StartupAsync() override {}
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { return FulfilledPromise(); }
  void Execute(Action) override {}
  void Execute(bool, std::string) override { ++CollectablesOpened; }
  bool HasActiveTimeExtensionAnimation() const override { return false; }
  void RegisterAnimationTarget(const Object&, int, ShowAnimation) override {}
  void UnRegisterAnimationTarget(const Object&) override {}
  void AnimationFinished(std::shared_ptr<rewards::AllocatedItemTimeExtension>) override {}
  // Returns what Odds holds at the time of the call, so a test must fill Odds before it completes
  // HeldOdds.
  const rewards::RewardPackDropRatesList& DropRates() const override { return Odds; }
  Task<> GetRewardPackDropRates(std::vector<int> ids) override {
    // The request is logged and stays open, which lets a test look at the popup before the odds
    // are known.
    AskedOdds.push_back(std::move(ids));
    return HeldOdds.GetTask();
  }

  void AddCoinZappyWinEntry() override {}
  void DoubtCoinZappyWinEntry() override {}
  void RemoveCoinZappyWinEntry() override {}
  bool HasCoinZappyWinEntry() override { return false; }

  std::vector<std::shared_ptr<HeldPurchase>> Purchases;
  // Starting with true makes the later check for false meaningful: the popup must have lifted the
  // block.
  bool AreCatalogsBlocked = true;  // by the purchase before the popup
  int CollectablesOpened = 0;
  rewards::RewardPackDropRatesList Odds;
  std::vector<std::vector<int>> AskedOdds;
  CompletionSource<> HeldOdds;
};

// The popup with the real wallets and collection of rewards. The test plays the backend and the platform's store.
class UpsalePopupTest : public testing::Test {
 protected:
  UpsalePopupTest() {
    // The fakes are bound before the slots and before Initialize, so that the real features find
    // them when they are created.
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_owners).AsAllInterfaces();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Bind<collectables::CollectablesAnalyticsModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    // Supplies the letter behind texts such as "23K" in the list of chances.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"}});
    // These are names of composition steps; the last one is registered by the upsale installer.
    // Only the named features are bound.
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "ShowRewardPackRevealCommand", "UpsaleAnalyticsModel"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    using effects::CollectionItemType;
    // Collected coins and gems need a registered target to fly to, and the canvas serves as one
    // for both.
    for (const auto type : {CollectionItemType::Coins, CollectionItemType::Gems}) {
      container.Get<effects::ICollectionAnimationModel>().RegisterTarget(type, _stage.Canvas().Rect());
    }
  }

  UpsaleSlotView& Open(UpsaleEventPayload payload = {.ProductType = "coins", .PurchasedProductCatalogId = "general"}) {
    // Tests name only the payload fields they care about and get the sample offer by default.
    if (!payload.UpsaleOffer) payload.UpsaleOffer = SampleUpsaleOffer();
    auto& view = _stage.OpenView<UpsaleSlotView>(ViewDefinitions::UpsaleSlotView, {.Payload = views::Payload(payload)});
    // The handle turns false once the popup is destroyed, and the tests wait for that. The
    // returned reference must not be used after it.
    _view = &view;
    return view;
  }
  static std::shared_ptr<const TransactionResult> Bought(const std::string& awardsInfo) {
    const auto payment = api::Read<api::payments::UpsalePaymentTransaction>(R"({"awards_info": )" + awardsInfo + "}");
    // Only the upsale's awards are filled in; the other fields keep their defaults, as if the
    // purchase had brought nothing else.
    return std::make_shared<TransactionResult>(TransactionResult{.UpsaleAwards = payment->AwardsInfo});
  }
  void Buy(const std::string& awardsInfo) {
    // Needs an open popup whose button can be tapped. The tap adds the purchase that back() ends
    // on the next line.
    _stage.Tap(_view->PurchaseButton);
    _neighbours->Purchases.back()->OnSuccess(Bought(awardsInfo));
  }

  // The three rows of a reel, from the top.
  std::vector<std::string> Rows(int reel) {
    std::map<float, std::string> rows;
    for (const auto* each : _view->Reel(reel).Owner().GetAllInChildren<ReelSlotView>()) {
      // Rows lie at heights 0, -100 and -200, so the negated height gives the keys 0, 100 and 200
      // from the top. The lookup below is exact: a row that has not settled is shown as "none".
      rows[-each->Rect().AnchoredPosition().Y] = each->Label->GetText();
    }
    std::vector<std::string> shown;
    for (const float y : {0, 100, 200}) shown.push_back(rows.contains(y) ? rows[y] : "none");
    return shown;
  }

  // Declared first, so it is built before the other members and destroyed after them, including
  // the handle to a view on it.
  views::ViewStage _stage;
  const std::shared_ptr<rewards::HeldRewardsApi> _api = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<rewards::RewardOwners> _owners = Make<rewards::RewardOwners>();
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  Handle<UpsaleSlotView> _view;
};

// The first award is 100 coins doubled, and the sample offer's multiplier of 1.15 makes them 230.
// The second is 5 gems plus 45, which gives 50. The orb ends on "nothing" and has no final award.
constexpr const char* kWon = R"([
  {"base_award": {"type": "coins", "award_data": {"amount": 100}},
   "applied_enhancement": {"type": "multiplier", "amount": 2},
   "final_awards": [{"type": "coins", "award_data": {"amount": 230}}]},
  {"base_award": {"type": "gems", "award_data": {"amount": 5}},
   "applied_enhancement": {"type": "bonus", "amount": 45},
   "final_awards": [{"type": "gems", "award_data": {"amount": 50}}]},
  {"base_award": {"type": "reward_pack", "award_data": {"reward_pack_id": 7, "asset_id": "reward_pack_gold"}},
   "applied_enhancement": {"type": "nothing"}, "final_awards": []}])";

TEST_F(UpsalePopupTest, LandsOnTheResultHoweverLongTheFramesAre) {
  // The frames run from 5 ms to 7 seconds, longer than the whole show, and the last case mixes
  // lengths. Each must land on the same rows.
  for (const std::vector<float>& frames :
       std::vector<std::vector<float>>{{0.005f}, {1 / 60.0f}, {0.3f}, {7}, {0.001f, 0.33f, 0.1f, 0.03f}}) {
    SCOPED_TRACE(testing::PrintToString(frames));
    auto& view = Open();
    Buy(kWon);
    const double start = _stage.Engine().Time().SinceStart;
    for (std::size_t i = 0; view.State() != State::WinReveal; ++i) {
      // Stops a popup that never finishes. Even at 5 ms a frame, 5000 steps are 25 seconds, far
      // more than the 6.8 expected.
      ASSERT_LT(i, 5000u);
      _stage.Engine().Step(frames[i % frames.size()]);
      // Once the middle reel reports its win, its rows must already be the final ones, not only at
      // the end of the show.
      if (view.State() == State::Win && view.Reel(1).State() == ReelState::Win) {
        EXPECT_THAT(Rows(1), ElementsAre("115", "230", "230"));
      }
    }
    // The last reel spins for 4 seconds and stops in 0.3; the panel follows after 0.5 and stays for 2.
    const double seconds = _stage.Engine().Time().SinceStart - start;
    // The expected 6.8 is 4 + 0.3 + 0.5 + 2. Short, even frames must come within 0.1, while long
    // ones may overshoot by up to 2. With frames of 7 seconds the show must therefore end in a
    // single step, as two would take 14.
    EXPECT_NEAR(seconds, 6.8, frames.size() == 1 && frames[0] < 0.02f ? 0.1 : 2);
    // The result is in the middle row: 50 gems here, 230 coins on the next reel, and an empty text
    // on the last, where the orb brought nothing.
    EXPECT_THAT(Rows(0), ElementsAre("15", "50", "5"));
    EXPECT_THAT(Rows(1), ElementsAre("115", "230", "230"));
    EXPECT_THAT(Rows(2), ElementsAre("3", "", "1"));
    _stage.Tap(view.CollectButton);
    // The popup must be gone before the next set of frames opens another.
    _stage.WaitUntil([&] { return !_view; });
  }
}

TEST_F(UpsalePopupTest, CollectsWhatWasBought) {
  auto& view = Open();
  EXPECT_EQ(view.PriceText->GetText(), "$4.99");
  EXPECT_FALSE(view.FooterOrbWarning->IsActive());
  // The panel shows the 100 coins with the offer's multiplier: 100 times 1.15 is 115.
  EXPECT_EQ(view.Panel->RewardText->GetText(), "115");
  EXPECT_FALSE(_stage.CanTap(view.CollectButton));
  // The clicks go straight to the buttons with no step between them, so the second click and the
  // close arrive while the first purchase is pending. Only one purchase may come of it.
  view.PurchaseButton->Click();
  view.PurchaseButton->Click();  // with another finger
  view.CloseButton->Click();
  ASSERT_THAT(_neighbours->Purchases, SizeIs(1));
  _neighbours->Purchases[0]->OnSuccess(Bought(kWon));
  _stage.Step();
  EXPECT_FALSE(view.InfoButton->IsInteractable());
  EXPECT_FALSE(_stage.CanTap(view.CloseButton));
  EXPECT_THAT(view.RewardsOfReels[0].RewardAnimator->GetBool("IsSpinning"), true);
  _stage.WaitUntil([&] { return view.State() == State::Win; });

  // The orb reel stopped on "nothing", so its animators must not report a win.
  const bool hasWon[] = {true, true, false};
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(view.RewardsOfReels[i].RewardAnimator->GetBool("Win"), hasWon[i]);
    EXPECT_EQ(view.RewardsOfReels[i].Icon->RewardAnimator->GetBool("Win"), hasWon[i]);
  }
  _stage.WaitUntil([&] { return view.State() == State::WinReveal; });
  EXPECT_TRUE(view.InfoButton->IsInteractable());
  EXPECT_TRUE(view.Panel->PlusImage->IsActive());
  _stage.Wait(4);
  EXPECT_EQ(view.Panel->MainWinRewardView->RewardText->GetText(), "230");
  EXPECT_EQ(view.Panel->SecondaryReward(api::shared::AwardType::Gems)->RewardText->GetText(), "50");
  // With no orb won, the panel must hide that reward instead of showing a zero.
  EXPECT_FALSE(view.Panel->SecondaryReward(api::shared::AwardType::RewardPack)->Owner().IsActive());

  _stage.Tap(view.CollectButton);
  // Right after the tap the collection animation is running, and nothing has yet been given to the
  // owners of the rewards.
  EXPECT_THAT(_owners->Given, IsEmpty());
  EXPECT_TRUE(_stage.Container().Get<effects::ICollectionAnimationModel>().HasActiveCollectionAnimation());
  _stage.WaitUntil([&] { return !_view; });
  EXPECT_THAT(_api->Lists, SizeIs(1));
  std::vector<std::string> events;
  for (const auto& each : _analytics->Events) events.push_back(each.ActionType);
  // Each event appears once and in this order, in spite of the repeated clicks.
  EXPECT_THAT(events, ElementsAre("upsale_popup_opened", "upsale_purchase_rewards", "upsale_popup_closed"));
}

TEST_F(UpsalePopupTest, FillsTheReelsAtEveryMoment) {
  Open();
  Buy(kWon);
  while (_view->State() != State::Win) {
    // 13 ms does not divide the timings evenly, so the slots are examined at many offsets and not
    // only in resting positions.
    _stage.Engine().Step(0.013f);
    for (int reel = 0; reel < 3; ++reel) {
      std::set<float> heights;
      for (const auto* each : _view->Reel(reel).Owner().GetAllInChildren<ReelSlotView>()) {
        heights.insert(each->Rect().AnchoredPosition().Y);
      }
      // The set merges equal heights, so four entries prove that no two slots lie on each other.
      ASSERT_THAT(heights, SizeIs(4));
      // The visible rows span heights 0 to -200. With the lowest slot at or below -200, the
      // highest at or above 0 and 300 between them, the reel has no gap at its edges while it
      // turns.
      ASSERT_LE(*heights.begin(), -200);
      ASSERT_GE(*heights.rbegin(), 0);
      ASSERT_NEAR(*heights.rbegin() - *heights.begin(), 300, 0.1);
    }
  }
}

TEST_F(UpsalePopupTest, ShowsAResultThatIsNotOnTheReel) {
  auto& view = Open();
  const LogLines warnings(LogLevel::Warn);
  // Neither the coin multiplier of 7 nor the orb upgrade to 2 is among the sample offer's
  // outcomes, and the gems are missing altogether.
  Buy(R"([{"base_award": {"type": "coins", "award_data": {"amount": 100}},
           "applied_enhancement": {"type": "multiplier", "amount": 7}},
          {"base_award": {"type": "reward_pack", "award_data": {"reward_pack_id": 7}},
           "applied_enhancement": {"type": "upgrade", "amount": 2,
             "award": {"type": "reward_pack", "award_data": {"reward_pack_id": 7, "asset_id": "reward_pack_gold"}}},
           "final_awards": [{"type": "reward_pack", "award_data": {"reward_pack_id": 7, "amount": 2}}]}])");
  _stage.WaitUntil([&] { return view.State() == State::WinReveal; });
  const std::string line = "Failed to find slot index for enchantment with value: ";
  // One warning for each result that had to be put on a reel, and none for the gems.
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr(line + "7"), HasSubstr(line + "2")));
  // 100 times 7 is 700, and the offer's 1.15 makes it 805.
  EXPECT_EQ(Rows(1)[1], "805");
  EXPECT_EQ(Rows(2)[1], "2");
  EXPECT_THAT((std::vector{"5", "15", "50"}), Contains(Rows(0)[1]));  // the backend says nothing of the gems

  // The orbs lead to their reveal, although the purchase before had none.
  _stage.Tap(view.CollectButton);
  _stage.Wait(1);
  EXPECT_TRUE(_view);
  // The list of rewards has been requested and not answered, so the popup is still there a second
  // after the tap.
  EXPECT_THAT(_api->Lists, SizeIs(1));
}

TEST_F(UpsalePopupTest, PutsTheMainAwardInTheMiddle) {
  // A product type of coins or gems names the main award directly. For a bundle the catalog
  // decides: "secondary" leads to the gems and "general" to the coins.
  const struct {
    UpsaleEventPayload Payload;
    const char* Main;
  } cases[] = {
      {{.ProductType = "coins"}, "100"},
      {{.ProductType = "gems"}, "5"},
      {{.ProductType = "bundle", .PurchasedProductCatalogId = "secondary"}, "5"},
      {{.ProductType = "bundle", .PurchasedProductCatalogId = "general"}, "100"},
  };
  for (const auto& each : cases) {
    auto& view = Open(each.Payload);
    // The coins appear as 115 because the offer multiplies them. The gems stay at 5.
    EXPECT_EQ(view.Panel->RewardText->GetText(), each.Main == std::string("5") ? "5" : "115");
  }
}

TEST_F(UpsalePopupTest, CountsASharedAwardOnceAndEachOfTwoByItself) {
  const auto offer = [](const std::vector<int>& awards) {
    api::payments::UpsaleOffer record = SampleUpsaleOffer()->Offer();
    // The exchange leaves the copied record with an empty list, which is refilled below with the
    // awards chosen by index. Index 3 is the extra award of 7 gems.
    auto all = std::exchange(record.UpsaleAwards, {});
    auto dearer = *all[1];  // gems too
    dearer.Award = api::Read<api::shared::Award>(R"({"type": "gems", "award_data": {"amount": 7}})");
    all.push_back(std::make_shared<api::payments::IUpsaleAward>(dearer));
    for (const int each : awards) record.UpsaleAwards.push_back(all[each]);
    return Make<payments::UpsaleOffer>(std::make_shared<api::payments::IUpsaleOffer>(record));
  };
  const auto gems = [](int amount, int times) {
    // There are no final awards in this JSON, so the popup must work out the amounts from the
    // enhancement: 5 times 3 is 15.
    return R"({"base_award": {"type": "gems", "award_data": {"amount": )" + std::to_string(amount) +
           R"(}}, "applied_enhancement": {"type": "multiplier", "amount": )" + std::to_string(times) + "}}";
  };
  // A single gem award stands on both side reels, yet its 15 counts once and not as 30. Two gem
  // awards stand on one side each, and 15 and 21 add up to 36.
  const struct {
    std::vector<int> Awards;
    std::string Won;
    std::string Left, Right, Total;
  } cases[] = {
      {{0, 1}, "[" + gems(5, 3) + "]", "15", "15", "15"},
      {{0, 1, 3}, "[" + gems(5, 3) + "," + gems(7, 3) + "]", "15", "21", "36"},
  };
  for (const auto& each : cases) {
    auto& view = Open({.UpsaleOffer = offer(each.Awards), .ProductType = "coins"});
    Buy(each.Won);
    _stage.WaitUntil([&] { return view.State() == State::WinReveal; });
    _stage.Wait(4);
    EXPECT_EQ(Rows(0)[1], each.Left);
    EXPECT_EQ(Rows(2)[1], each.Right);
    EXPECT_EQ(view.Panel->SecondaryReward(api::shared::AwardType::Gems)->RewardText->GetText(), each.Total);
  }
}

TEST_F(UpsalePopupTest, ListsTheChancesOnceTheOddsAreKnown) {
  auto& view = Open();
  const auto column = [&](const RefList<GameObject>& containers, int index) {
    std::vector<std::string> texts;
    // Reads the texts through the components in a column's container, so the order of the rows is
    // checked along with their contents.
    for (const auto* each : containers[index]->GetAllInChildren<UpsaleInfoPopupText>()) {
      texts.push_back(each->Text->GetText());
    }
    return texts;
  };
  const auto& values = view.InfoPopup->MultiplierContainers;
  const auto& chances = view.InfoPopup->PercentageContainers;
  // The popup asks as soon as it opens, and for each pack once, although pack 1 is in two of the
  // outcomes listed below.
  EXPECT_THAT(_neighbours->AskedOdds, ElementsAre(ElementsAre(1, 5)));
  EXPECT_THAT(column(values, 1), IsEmpty());
  using Pack = rewards::RewardPackRewardDropRates;
  // The answer holds a null and names pack 1 twice. The null must be skipped, and the later name
  // is the one shown.
  _neighbours->Odds = {std::make_shared<Pack>(Pack{.Id = 1, .Name = "Gold"}), nullptr,
                       std::make_shared<Pack>(Pack{.Id = 5, .Name = "Mythic"}),
                       std::make_shared<Pack>(Pack{.Id = 1, .Name = "Gold again"})};
  // The popup fills its lists when this task completes, so Odds has to be set before it.
  _neighbours->HeldOdds.TrySetResult();
  EXPECT_THAT(column(values, 0), ElementsAre("5", "15", "50"));
  EXPECT_THAT(column(chances, 0), ElementsAre("60%", "30%", "10%"));
  EXPECT_THAT(column(values, 1), ElementsAre("115", "230", "23K"));
  EXPECT_THAT(column(chances, 1), ElementsAre("50%", "37.5%", "12.5%"));
  EXPECT_THAT(column(values, 2), ElementsAre("No Orbs", "Gold again", "Gold again x3", "Mythic"));
  // The chances of a column add up to 100%: 50 + 25 + 12.5 + 12.5 here.
  EXPECT_THAT(column(chances, 2), ElementsAre("50%", "25%", "12.5%", "12.5%"));
  // The longest column, the orbs, has four rows of 60 each and sets the height for all three.
  EXPECT_EQ(view.InfoPopup->ScrollableContent->MinHeight, 4 * 60);

  // The lists are filled while the info popup is still hidden; opening it comes afterwards.
  EXPECT_FALSE(view.InfoPopup->Owner().IsActive());
  _stage.Tap(view.InfoButton);
  EXPECT_TRUE(view.InfoPopup->OrbHeader->Owner().IsActive());
  _stage.Tap(view.InfoPopup->OrbInfoButton);
  _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*ViewDefinitions::UpsaleOrbsInfoPopup); });
  // A cast to a reference throws if another kind of view is on the layer, so the test cannot go on
  // with the wrong one.
  auto& orbs = dynamic_cast<UpsaleOrbsRatesInfoPopupView&>(
      *_stage.Layers().GetLayer(views::ViewLayerNames::Tutorial).CurrentView());
  // Two packs, although the odds held four entries: the null and the repeated id add none.
  EXPECT_THAT(orbs.ItemContainer->Owner().GetAllInChildren<rewards::BaseDropRatesItemView>(), SizeIs(2));
  _stage.Wait(1);
  _stage.Tap(orbs.CloseButton);
  _stage.WaitUntil([&] { return !_stage.Views().HasViewOnLayer(views::ViewLayerNames::Tutorial); });

  // The first press closes the inner info popup. The second must leave the upsale open, as it is
  // not to be left by the back button.
  _stage.PressBack();
  EXPECT_FALSE(view.InfoPopup->Owner().IsActive());
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_TRUE(_view);
}

// Every way in which the popup ends. Afterwards it is gone, and so are its blocks.
class UpsaleEndingsTest : public UpsalePopupTest {
 protected:
  void End(UpsaleEventPayload payload, const std::function<void()>& end) {
    // Set anew for each popup, because the one before it has cleared the flag.
    _neighbours->AreCatalogsBlocked = true;
    payload.ProductType = "coins";
    Open(std::move(payload));
    EXPECT_EQ(_stage.Restarts().Blocks, 1);
    EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::Upsale));
    end();
    // The callback only has to start the ending; the waiting is done here.
    _stage.WaitUntil([&] { return !_view; });
    _stage.Step();
    EXPECT_EQ(_stage.Restarts().Blocks, 0);
    EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::Upsale));
    EXPECT_FALSE(_neighbours->AreCatalogsBlocked);
    for (const auto& each : _stage.Engine().GetScene().Roots()) {
      // The search starts at the scene's roots, so it also finds reels that have left the view's
      // own hierarchy.
      EXPECT_FALSE(each->GetInChildren<UpsaleReels>(Search::All)) << each->Name();
    }
  }
  void Fail(const errors::Error& error) {
    _stage.Tap(_view->PurchaseButton);
    EXPECT_EQ(_view->State(), State::WaitingForPurchase);
    EXPECT_FALSE(_stage.Find({*_view, "_purchaseButtonPanel"}).IsActive()) << "the store's question would halt a fade";
    _neighbours->Purchases.back()->OnFail(error);
  }
  void Close() {
    // The popup gets one step to take in what the test has just done, such as failing a purchase,
    // before the button is tapped.
    _stage.Step();
    _stage.Tap(_view->CloseButton);
  }
  void OpenAnotherPopup() {
    // The copy is placed on the Popups layer, where it displaces the upsale popup without a tap on
    // any of its buttons.
    _stage.Views().OpenView(
        ViewDefinitions::RewardPacksRevealWaitForCollectionAnimation->Clone(views::ViewLayerNames::Popups));
  }
  // Answers the backend's list of uncollected rewards.
  void AnswerList(const std::vector<std::shared_ptr<rewards::IReward>>& items) {
    std::vector<std::shared_ptr<rewards::IUncollectedReward>> list;
    for (const auto& each : items) {
      list.push_back(std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
          .UncollectedRewardId = 1, .Source = rewards::RewardSourceType::PaymentsTransaction, .Item = each}));
    }
    _api->AnswerList(std::move(list));
  }
};

TEST_F(UpsaleEndingsTest, ClosesWithoutAPurchase) {
  End({}, [&] {
    // The second call must do nothing; otherwise the count of events below would be higher than
    // two.
    _view->CloseClicked();
    _view->CloseClicked();
  });
  EXPECT_THAT(_analytics->Events, SizeIs(2));  // opened and closed
  End({.BundleHasCards = true}, [&] { Close(); });
  EXPECT_EQ(_neighbours->CollectablesOpened, 0) << "they are not available";
  _owners->SetCardsAvailable(true);
  End({.BundleHasCards = true}, [&] { Close(); });
  EXPECT_EQ(_neighbours->CollectablesOpened, 1);
  // Each of the three endings has requested the list of rewards once, although none of them
  // included a purchase.
  EXPECT_THAT(_api->Lists, SizeIs(3));
}

TEST_F(UpsaleEndingsTest, ClosesAfterAPurchaseThatFailed) {
  const auto& reports = _stage.Errors().Reports;
  End({}, [&] {
    _stage.Tap(_view->PurchaseButton);
    // Cancelling comes in two forms, this callback and the error in the next case. Neither may be
    // reported to the player.
    _neighbours->Purchases.back()->OnCancel();
    Close();
  });
  End({}, [&] {
    Fail(PaymentError::PaymentUserCanceled());
    Close();
  });
  EXPECT_THAT(reports, IsEmpty());
  End({}, [&] {
    Fail(PaymentError::PaymentFailed());
    Close();
  });
  ASSERT_THAT(reports, SizeIs(1));
  // With no callback the report does not end the popup, so the test closes it with the button. In
  // the next case the report's callback does the closing.
  EXPECT_FALSE(reports[0].Callback);
  End({}, [&] {
    Fail(PaymentError::ResumptionIncomplete());
    reports.back().Callback();
  });
}

TEST_F(UpsaleEndingsTest, CollectsTheOrbsOfThePurchaseBeforeIt) {
  const LogLines warnings(LogLevel::Warn);
  const UpsaleEventPayload withOrbs{.BundleHasOrbs = true};
  const auto close = [&] {
    EXPECT_TRUE(_view->FooterOrbWarning->IsActive());
    Close();
    _stage.Wait(1);
    // Closing with orbs to collect waits for the backend. Until the list is answered, the popup
    // stays and neither button can be tapped.
    EXPECT_FALSE(_stage.CanTap(_view->CloseButton));
    EXPECT_FALSE(_stage.CanTap(_view->PurchaseButton));
  };
  End(withOrbs, [&] {
    close();
    // A failed request must still end the popup, with nothing more than a warning.
    _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  });
  EXPECT_THAT(warnings(), Contains(HasSubstr("Upsale : Claim Rewards Failed no connection")));
  End(withOrbs, [&] {
    close();
    AnswerList({});
  });
  // An orb whose only content can no longer be used is not revealed.
  End(withOrbs, [&] {
    close();
    AnswerList({rewards::samples::Pack("reward_pack_gold")});
    _api->AnswerCollect("{}");
  });
  EXPECT_FALSE(_stage.Views().IsViewOpen(*ViewDefinitions::RewardPacksReveal));
  End(withOrbs, [&] {
    close();
    // This pack holds coins that can be given, so in contrast to the empty one above it must open
    // the reveal.
    AnswerList({rewards::samples::Pack("reward_pack_gold", {rewards::samples::Coins()})});
    _api->AnswerCollect("{}");
  });
  EXPECT_TRUE(_stage.Views().IsViewOpen(*ViewDefinitions::RewardPacksReveal));
}

TEST_F(UpsaleEndingsTest, GivesWayToAnotherPopupAtAnyTime) {
  auto& wallets = _stage.Container().Get<wallet::IWalletsModel>();
  // Publishes the player's data as if the backend had sent it. The value is the whole balance and
  // not a gain, so 230 is later followed by 460.
  const auto receive = [&](int coins) {
    _stage.Container().Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(
        R"({"currencies": [{"type": "coins", "value": )" + std::to_string(coins) + "}]}"));
  };
  End({}, [&] { OpenAnotherPopup(); });
  End({}, [&] {
    Buy(kWon);
    receive(230);
    // Two seconds fall within the 4 that the last reel spins, so the popup is displaced before it
    // has shown its result. The displayed balance must still arrive at 230.
    _stage.Wait(2);
    OpenAnotherPopup();
  });
  EXPECT_EQ(wallets.DisplayBalance(wallet::CurrencyType::Coins), 230);
  End({}, [&] {
    _stage.Tap(_view->PurchaseButton);
    OpenAnotherPopup();
  });
  receive(460);
  // The purchase outlives its popup. Its success must be logged although the view has gone, and it
  // must not hold back the displayed balance.
  _neighbours->Purchases.back()->OnSuccess(Bought(kWon));
  EXPECT_EQ(wallets.DisplayBalance(wallet::CurrencyType::Coins), 460);
  EXPECT_EQ(_analytics->Events.back().ActionType, "upsale_purchase_rewards");
}

}  // namespace
}  // namespace qs::store
