/*
 * Tests the popup that hands over the contents of a bought piggy bank, from the first tap on the
 * bank to the flight of the rewards. A test describes the purchase with Bought, opens the popup
 * with it, smashes the bank or waits, taps the claim button and then settles the promises of the
 * fakes by hand, so it decides what has been answered at each check. The outcome is read from the
 * view, from the counters in PurchaseNeighbours and from the flights that the fixture records.
 * Tests with a table of cases share one fixture over all their rows, so they close the popup and
 * reset what they count between rows.
 */
#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/text.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/catch_up.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_popup_view.h"
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_reward_view.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using Strings = std::vector<std::string>;

constexpr const char* kPack = R"({"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold"}})";
// Coins(300) gives {"type": "coins", "award_data": {"amount": 300}}: the two braces at the end
// close award_data and the award.
std::string Coins(int amount) {
  return R"({"type": "coins", "award_data": {"amount": )" + std::to_string(amount) + "}}";
}

// The features that take part in a purchase, or are told of it.
struct PurchaseNeighbours final : Object,
                                  app::ICatalogReloadManager,
                                  app::ICatchUp,
                                  charms::IUncollectedRewardsViewModelFactory,
                                  offers::IEngagementExtensionModel {
  using Interfaces =
      TypeList<ICatalogReloadManager, ICatchUp, IUncollectedRewardsViewModelFactory, IEngagementExtensionModel>;

  void BlockCatalogReload() override { Unused(); }
  void UnBlockCatalogReload() override { ++CatalogUnblocks; }
  // Counts as blocked from the start, because the popup opens after the purchase has blocked the
  // reloads, and as free from the first unblocking on.
  bool IsCatalogReloadBlocked() const override { return CatalogUnblocks == 0; }
  std::shared_ptr<IPromise<>> ReloadCatalogs(Strings, Strings) override { Unused(); }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { Unused(); }
  Task<> StartupAsync(CancellationToken) override { Unused(); }
  void FetchEverything() override { ++CatchUps; }
  void Fetch(std::string_view) override { Unused(); }
  void FetchItems() override { Unused(); }
  void ShowBalances() override { Unused(); }
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
  bool IsFeatureEnabled() const override { return true; }
  void SetIsOutOfCoinsBonusCollectable() override { Unused(); }
  void OutOfCoinsBonusCollected() override { Unused(); }
  collections::IBindableProperty<offers::EngagementExtenstionBonusButtonStates>& LobbyButtonState() override {
    Unused();
  }
  bool PlayerCanBet() const override { Unused(); }
  bool PlayerCanCollectBothFreeCoins() const override { Unused(); }
  void OpenShopSelected() override { Unused(); }
  void AdjustPlayerBetLevel() override { Unused(); }
  void PurchaseCompleted() override { ++Completed; }
  // Throws instead of answering with a made-up value. Because it is [[noreturn]], methods with a
  // result, such as LobbyButtonState with its reference, can end in this call without a return
  // statement.
  [[noreturn]] static void Unused() { throw Exception("A completed purchase does not need this"); }

  // The counters only grow. A test with several cases sets those it checks back to zero itself.
  int CatalogUnblocks = 0;
  int CatchUps = 0;
  int Completed = 0;
};

// The popup with the real wallets, flights and uncollected rewards. The test plays the backend.
class PiggyBankPurchaseCompleteTest : public testing::Test {
 protected:
  using Flight = effects::ICollectionAnimationModel::Payload;
  using ItemType = effects::CollectionItemType;

  // The order matters: the fakes are bound first, then the slots of the real modules, then the
  // composition is initialized. Flights() asks the container for a service, so it is used only
  // after that.
  PiggyBankPurchaseCompleteTest() {
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"PIGGY_BANK_STAMPS:MULTIPLIER_DOUBLE_DESCRIPTION", "double"},
                                 {"PIGGY_BANK_STAMPS:MULTIPLIER_TRIPLE_DESCRIPTION", "triple"},
                                 {"PIGGY_BANK_STAMPS:MULTIPLIER_UNDEFINED_DESCRIPTION", "{0} times"},
                                 {"PIGGY_BANK_STAMPS:REWARD_DEFAULT_DESCRIPTION", "from stamps"},
                                 {"PIGLETS:PURCHASED_REWARD_0", "one bank"},
                                 {"PIGLETS:PURCHASED_REWARD_1", "all banks"}});
    Container& container = _stage.Container();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_owners).AsAllInterfaces();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_banks).As<IPiggyBankModel, IPiggyBankAssetsModel>();
    container.Instance(_stamps).As<IPiggyBankStampsModel>();
    // Each name must be the one under which the module registered its composition step, as
    // "PiggyBankPurchaseInstaller" is in the installer of this popup.
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "PiggyBankPurchaseInstaller"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    // Coins and reward packs are the two kinds of award that these tests hand out, so both get a
    // target to fly to.
    for (const ItemType each : {ItemType::Coins, ItemType::RewardPack}) {
      Flights().RegisterTarget(each, _stage.Canvas().Rect());
    }
    // Keeps the payloads in the order in which they are set. The check skips a change of the
    // property back to empty.
    Flights().FlyThroughPayload().OnChange += [this](Flight flight) {
      if (flight) _flying.push_back(std::move(flight));
    };
    // The wallet starts with 5000 coins, the balance that HandsOverTheRewards expects to find
    // again.
    _router->Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(R"({"currencies": [{"type": "coins", "value": 5000}]})"));

    _banks->Add(ContributionType::Coins);
    _banks->Add(ContributionType::Zarnel);
    // Fills in the settings that the tests rely on: one sequence for "piggy_bank" with a coins
    // bank, and one for "bundle" with a coins and a Zarnel bank. The type "piggy_bank_gems", used
    // further down, matches neither.
    _template = GrowTemplate<PiggyBankPurchaseCompletePopupView>();
    auto& view = *_template->Get<PiggyBankPurchaseCompletePopupView>();
    view.SmashingSequences[0].ProductType = "piggy_bank";
    SmashedBanks(view.SmashingSequences[0])[0].ContributionType = ContributionType::Coins;
    view.SmashingSequences[1].ProductType = "bundle";
    SmashedBanks(view.SmashingSequences[1])[0].ContributionType = ContributionType::Coins;
    SmashedBanks(view.SmashingSequences[1])[1].ContributionType = ContributionType::Zarnel;
    AddDescription(view.RewardViews->CoinsRewardTemplate.Original().Owner());
    GameObject& orb = view.RewardViews->RewardPacksRewardTemplate.Original().OrbTemplate.Original().Owner();
    // ConfigureRewardView looks for the description on the object that owns the CanvasGroup it is
    // given, so the orb needs both on the same object. Without the description view, the item
    // would be passed over.
    orb.Add<CanvasGroup>();
    AddDescription(orb);
    _stage.Bundles().Add(ViewDefinitions::PiggyBankPurchaseCompletePopup->LandscapeAssetPath, _template);
  }

  static void AddDescription(GameObject& item) {
    GameObject& label = item.AddChild("Description");
    auto& view = item.Add<PiggyBankPurchaseCompleteRewardView>();
    view.Description = &label.Add<widgets::Localizable>();
    view.DescriptionContainer = &label;
  }
  // One for each item; empty if it is hidden.
  Strings Descriptions(const PiggyBankPurchaseCompletePopupView& view) const {
    Strings texts;
    for (const auto* each : view.RewardsContainer->Owner().GetAllInChildren<PiggyBankPurchaseCompleteRewardView>()) {
      // The empty string keeps the place of an item whose text is hidden, so the position in the
      // list still tells the coins from the orb.
      texts.push_back(each->DescriptionContainer->IsActive() ? _stage.TextOf(each->DescriptionContainer) : "");
    }
    return texts;
  }

  // The originals are templates, and only a test changes them.
  static const RecordList<PiggyBankPurchaseCompleteContainerViewPair>& SmashedBanks(
      const PiggyBankPurchaseCompleteSmashingSequenceViewPair& pair) {
    return pair.SmashingSequence.Original().Containers;
  }
  // Leaves the bonus awards and special rewards empty, which stands for a purchase that no stamps
  // have helped. Tests add them to the result before they open the popup.
  static std::shared_ptr<store::TransactionResult> Bought(const Strings& awards, std::string type = "piggy_bank") {
    return std::make_shared<store::TransactionResult>(
        store::TransactionResult{.ProductType = std::move(type), .Awards = Awards(awards)});
  }
  static std::vector<std::shared_ptr<api::shared::IAward>> Awards(const Strings& awards) {
    // Wraps the awards in a product, {"awards": [first, second]}, and lets the API reader parse
    // it, so that the popup gets the same records as from a real answer.
    return api::Read<api::payments::Product>(R"({"awards": [)" + Join(awards, ", ") + "]}")->Awards;
  }
  // The parameter turns the pointer from Bought into a pointer to const, which is the payload type
  // that the presenter receives.
  PiggyBankPurchaseCompletePopupView& Open(std::shared_ptr<const store::TransactionResult> result) {
    return _stage.OpenView<PiggyBankPurchaseCompletePopupView>(ViewDefinitions::PiggyBankPurchaseCompletePopup,
                                                               {.Payload = views::Payload(std::move(result))});
  }
  PiggyBankPurchaseCompletePopupView& OpenSmashed(std::shared_ptr<const store::TransactionResult> result) {
    auto& view = Open(std::move(result));
    Smash(view);
    return view;
  }
  // Taps as often as the sequence itself asks for, so the tests hold for whatever count it is set
  // to. The stage steps on after each tap before the next one is made.
  void Smash(PiggyBankPurchaseCompletePopupView& view) {
    for (int i = 0; i < SequenceIn(view).TapToBreakCount; ++i) {
      _stage.Tap(SequenceIn(view).SmashButton);
      _stage.Step(2);
    }
  }
  // Needs a popup whose product type has a smashing sequence, since the result of the search is
  // dereferenced.
  static PiggyBankPurchaseCompleteSmashingSequenceView& SequenceIn(const PiggyBankPurchaseCompletePopupView& view) {
    return *view.SmashingSequenceContainer->GetInChildren<PiggyBankPurchaseCompleteSmashingSequenceView>();
  }

  bool IsOpen() { return _stage.Views().IsViewOpen(*ViewDefinitions::PiggyBankPurchaseCompletePopup); }
  effects::ICollectionAnimationModel& Flights() { return _stage.Container().Get<effects::ICollectionAnimationModel>(); }
  std::int64_t CoinCounter() {
    return _stage.Container().Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins);
  }
  std::vector<ItemType> Flown() const {
    return Seq(_flying).Select([](const Flight& each) { return each->CollectionItemType; }).ToVector();
  }

  views::ViewStage _stage;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<rewards::HeldRewardsApi> _api = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<rewards::RewardOwners> _owners = Make<rewards::RewardOwners>();
  const std::shared_ptr<PurchaseNeighbours> _neighbours = Make<PurchaseNeighbours>();
  const std::shared_ptr<FakePiggyBanks> _banks = Make<FakePiggyBanks>();
  const std::shared_ptr<FakePiggyBankStamps> _stamps = Make<FakePiggyBankStamps>();
  // Kept so that a test can change the template before it opens the popup.
  std::shared_ptr<GameObject> _template;
  // Grows with each flight. Tests with several cases take the content out with std::exchange,
  // which leaves it empty for the next case.
  std::vector<Flight> _flying;
};

TEST_F(PiggyBankPurchaseCompleteTest, ShowsTheRewardsOnceTheBankIsSmashed) {
  auto& view = Open(Bought({Coins(300)}));
  const auto& banks = SequenceIn(view).Containers;
  EXPECT_EQ(banks[0].Container->ChildCount(), 1);
  // The presenter ignores the back button, so the popup must still be there to be smashed in the
  // next line.
  _stage.PressBack();
  Smash(view);
  EXPECT_TRUE(_stage.CanTap(view.ClaimButton));
  EXPECT_FALSE(SequenceIn(view).SmashButton->Interactable);
  // The rewards begin to appear only with the last blow, so the background needs time to reach its
  // full alpha.
  _stage.Wait(1);
  EXPECT_EQ(view.Background->Alpha(), 1);
}

// With an interval of t, the checks fall at 2t + 1 and 3t + 1. At the first, a tap must still be
// left and the claim button out of reach; at the second, the banks must have broken without any
// tap from the test. The extra 1 keeps both checks off the exact multiples of t.
TEST_F(PiggyBankPurchaseCompleteTest, TapsForAPlayerWhoDoesNot) {
  auto& view = Open(Bought({Coins(300), Coins(5)}, "bundle"));
  EXPECT_EQ(_stage.TextOf(view.SubHeader), "all banks");
  _stage.Wait(SequenceIn(view).TapToBreakInterval * 2 + 1);
  EXPECT_FALSE(_stage.CanTap(view.ClaimButton));
  EXPECT_TRUE(SequenceIn(view).AreAnyTapsRemaining());
  _stage.Wait(SequenceIn(view).TapToBreakInterval);
  EXPECT_TRUE(_stage.CanTap(view.ClaimButton));
}

// No sequence has this product type, so StartShowViewManually is false and the rewards are never
// hidden. The popup must then show itself and be claimable without a single tap, or the player
// would be stuck in it.
TEST_F(PiggyBankPurchaseCompleteTest, ShowsTheRewardsAtOnceIfNothingCanBeSmashed) {
  auto& view = Open(Bought({Coins(300)}, "piggy_bank_gems"));
  _stage.Wait(1);
  EXPECT_EQ(view.Background->Alpha(), 1);
  EXPECT_TRUE(_stage.CanTap(view.ClaimButton));
}

TEST_F(PiggyBankPurchaseCompleteTest, HandsOverTheRewards) {
  // Two bought packs and a special one make three orbs in the result, of which RewardsToFly lets
  // one through.
  const auto result = Bought({Coins(300), kPack, kPack});
  result->SpecialRewards = {rewards::samples::Pack("reward_pack_gold")};
  auto& view = OpenSmashed(result);
  _stage.Tap(view.ClaimButton);
  EXPECT_TRUE(view.ProgressSpinner->IsActive());
  // The reloads are released as soon as the player claims, while both refreshes are still waiting
  // for an answer.
  EXPECT_EQ(_neighbours->CatalogUnblocks, 1);
  // Settles only the refresh of the banks. The special reward has made Refresh ask for the
  // uncollected rewards as well, and WhenAll waits for both, so nothing may fly until the list is
  // answered below.
  _banks->Refreshing->Dispatch();
  EXPECT_THAT(_flying, IsEmpty()) << "the orbs are not there yet";
  _api->AnswerList({});
  _stage.Step(3);

  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Flown(), ElementsAre(ItemType::RewardPack, ItemType::Coins)) << "one orb stands for all";
  // The list is taken out before the loop, so a flight that starts meanwhile is added to the new,
  // empty list and not to the one being walked.
  for (const Flight& each : std::exchange(_flying, {})) Flights().CompleteCollectionAnimation(each);
  // The test publishes no new balance after the purchase, so the counter must end at 5000 and not
  // at 5300.
  EXPECT_EQ(CoinCounter(), 5000);
  EXPECT_TRUE(_stamps->IsCollected);
  EXPECT_EQ(_neighbours->Completed, 1);
  // Closing the popup disposes of the presenter, which unblocks again, but the cleared flag turns
  // that second call into nothing.
  EXPECT_EQ(_neighbours->CatalogUnblocks, 1);
}

// However a claim ends, the popup must be closed, the catalogs unblocked exactly once and the
// reward sent on its flight. Only a failed refresh may add a catch-up, to fetch what the refresh
// did not bring.
TEST_F(PiggyBankPurchaseCompleteTest, LeavesNothingBehindHoweverTheClaimEnds) {
  struct Case {
    const char* What;
    std::function<void(PiggyBankPurchaseCompletePopupView&)> End;
    int CatchUps = 0;
  };
  // Reads Refreshing when it is called and not when the table is built, so it acts on the promise
  // that is there once the player has claimed.
  const auto fail = [this](std::exception_ptr failure) { _banks->Refreshing->ReportFail(failure); };
  const Case cases[] = {
      {"claimed", [&](auto&) { _banks->Refreshing->Dispatch(); }},
      {"not refreshed", [&](auto&) { fail(std::make_exception_ptr(Exception("no connection"))); }, 1},
      {"closed meanwhile",
       [&](auto& view) {
         // Closes the popup while the refresh is still open, so Collect goes on after its view has
         // gone. It must still send the rewards off, and must not close the popup again.
         _stage.Views().CloseView(view);
         _stage.Step(3);
         _banks->Refreshing->Dispatch();
       }},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.What);
    _neighbours->CatalogUnblocks = _neighbours->CatchUps = 0;
    auto& view = OpenSmashed(Bought({Coins(300)}));
    _stage.Tap(view.ClaimButton);
    each.End(view);
    _stage.Step(3);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(_neighbours->CatalogUnblocks, 1);
    EXPECT_EQ(_neighbours->CatchUps, each.CatchUps);
    // Passes without any report too, as when the refresh succeeds. What it rules out is a report
    // above Minor for the failed refresh.
    for (const auto& report : _stage.Errors().Reports) {
      EXPECT_EQ(report.Severity, errors::ErrorSeverity::Minor) << "no popup: the player has his rewards";
    }
    // One award of coins makes one flight, in the failed and the closed case as well.
    EXPECT_EQ(std::exchange(_flying, {}).size(), 1u);
  }
}

// The bank is not smashed here, so Collect never runs and Dispose alone has to release the
// reloads.
TEST_F(PiggyBankPurchaseCompleteTest, UnblocksTheCatalogsOfAPlayerWhoCouldNotClaim) {
  auto& view = Open(Bought({Coins(300)}));
  _stage.Views().CloseView(view);
  _stage.Step(3);
  EXPECT_EQ(_neighbours->CatalogUnblocks, 1);
}

TEST_F(PiggyBankPurchaseCompleteTest, TellsHowTheStampsHelped) {
  struct Case {
    int Amount;
    int WithoutStamps;  // -1 for a purchase without a bonus
    bool HasSpecialRewards;
    std::string Coins;
    std::string Orb;
  };
  // Changes the template and not an open popup, so the height holds for each popup that the loop
  // opens.
  auto& original = *_template->Get<PiggyBankPurchaseCompletePopupView>();
  original.StampRewardsHeight = 777;
  // The multiplier is a whole-number division: 300 / 100 = 3 gives "triple", 500 / 100 = 5 and
  // 120000 / 100 = 1200 use the general text, the latter with a thousands separator. A bonus of 0
  // is not divided by, and 300 / 400 = 0, so both leave the coins without a text. With -1 there is
  // nothing to compare with, and only special rewards can bring a text, on the orb.
  for (const Case& each : {
           Case{300, 100, false, "triple", ""},
           Case{200, 100, false, "double", ""},
           Case{500, 100, true, "5 times", "from stamps"},
           Case{120000, 100, false, "1,200 times", ""},
           Case{300, 0, false, "", ""},
           Case{300, 400, false, "", ""},
           Case{300, -1, true, "", "from stamps"},
           Case{300, -1, false, "", ""},
       }) {
    SCOPED_TRACE(std::to_string(each.Amount) + " instead of " + std::to_string(each.WithoutStamps));
    // The pack is in each case, so there is an orb whether or not special rewards come on top, and
    // Descriptions has an entry for the coins and one for the orb.
    const auto result = Bought({Coins(each.Amount), kPack});
    if (each.WithoutStamps >= 0) result->BonusAwards = Awards({Coins(each.WithoutStamps)});
    if (each.HasSpecialRewards) result->SpecialRewards = {rewards::samples::Pack("reward_pack_gold")};
    auto& view = OpenSmashed(result);
    // A bonus award of 0 coins counts as help too: the list is not empty, even though no
    // multiplier can be told from it.
    const bool haveStampsHelped = each.WithoutStamps >= 0 || each.HasSpecialRewards;
    EXPECT_EQ(view.StampRewardsDescription->IsActive(), haveStampsHelped);
    EXPECT_EQ(view.MainContainerRectTransform->Size().Y == 777, haveStampsHelped);
    EXPECT_THAT(Descriptions(view), ElementsAre(each.Coins, each.Orb));
    _stage.Views().CloseView(view);
    _stage.Step(3);
  }
}

TEST_F(PiggyBankPurchaseCompleteTest, ShowsTheCardUnlessItIsFull) {
  struct Case {
    bool AreAvailable;
    int Stamps;
    bool IsShown;
  };
  for (const Case& each :
       {Case{true, 2, true}, Case{true, FakePiggyBankStamps::Places, false}, Case{false, 2, false}}) {
    _stamps->AreAvailable = each.AreAvailable;
    _stamps->Stamps = each.Stamps;
    auto& view = Open(Bought({Coins(300)}));
    // The panel is filled by a routine that first waits for the end of the frame, so its children
    // cannot be counted right after the opening.
    _stage.Step(2);
    EXPECT_EQ(view.StampsPanel->MainPanel->IsActive(), each.IsShown);
    // A card that is shown has a child for each place, not for each stamp: with 2 stamps there are
    // still Places children.
    EXPECT_EQ(view.StampsPanel->StampsContainer->ChildCount(), each.IsShown ? FakePiggyBankStamps::Places : 0);
    _stage.Views().CloseView(view);
    _stage.Step(3);
  }
}

}  // namespace
}  // namespace qs::piggybank
