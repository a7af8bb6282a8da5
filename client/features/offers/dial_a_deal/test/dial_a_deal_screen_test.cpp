/*
 * Plays the dial's screen from opening to leaving: choosing a pack, buying it, claiming the
 * rewards and running out of time. Most tests open the screen through OpenDial or BuyAndWait, tap
 * its buttons and then answer as the store or the rewards would. The catalog of the constructor
 * has three packs at 2, 5 and 9, so the pack for 5 is selected at first. Waiting for frames
 * matters throughout, because the screen opens, closes and counts down over time.
 */
#include "client/core/errors/error_catalogue.h"
#include "client/features/offers/dial_a_deal/test/dial_a_deal_fixture.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_main_presenter.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::offers {
namespace {

using errors::PaymentError;
using rewards::RewardType;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kCoins = R"("awards": [{"type": "coins", "award_data": {"amount": 500}}])";
// Coins and an orb together. The pack id 7 comes back in the test of the odds.
constexpr const char* kOrb = R"("awards": [{"type": "coins", "award_data": {"amount": 500}},
    {"type": "reward_pack", "award_data": {"reward_pack_id": 7, "asset_id": "reward_pack_gold", "amount": 2}}])";

class DialADealScreenTest : public DialADealFixture {
 protected:
  // Out of order on purpose: the screen has to sort them to 2, 5 and 9.
  DialADealScreenTest() { Sell({Product(9), Product(2), Product(5)}); }

  // Waits until the dial can be used.
  DialADealMainView& OpenDial(std::shared_ptr<crm::ICrmItem> banner = nullptr) {
    auto& view = Open(std::move(banner));
    // No segment is selected at first. A selection is the sign that the opening has finished.
    _stage.WaitUntil([&] { return SelectedIn(view) >= 0; });
    return view;
  }
  // Returns the index on the dial from 0, or -1 if nothing is selected, which is the case before
  // the dial is ready and after a purchase.
  static int SelectedIn(const DialADealMainView& view) {
    const auto& segments = view.Dial->Segments();
    for (std::size_t i = 0; i < segments.size(); ++i) {
      if (segments[i]->IsSelected()) return static_cast<int>(i);
    }
    return -1;
  }
  static std::string PriceIn(const DialADealMainView& view) { return view.Purchase->ProductPrice->GetText(); }
  static std::shared_ptr<const store::TransactionResult> Bought(const std::string& awards) {
    // The awards are read through a whole product, so they are parsed in the same way as those of
    // the catalog.
    return std::make_shared<store::TransactionResult>(store::TransactionResult{
        .ProductId = "5", .Awards = api::Read<api::payments::Product>("{" + awards + "}")->Awards});
  }
  // Buys the product, and waits for the receipt.
  DialADealMainView& BuyAndWait(const std::string& awards) {
    auto& view = OpenDial();
    _stage.Tap(view.Purchase->PurchaseButton);
    // The store holds the purchase until this call. Only then can the receipt appear.
    _store->Purchase->OnSuccess(Bought(awards));
    _stage.WaitUntil([&] { return view.Receipt->Owner().IsActive(); });
    _stage.Step();
    return view;
  }
  void Close() {
    // Closes the view from outside, without the screen's own close button, as another part of the
    // game might.
    _stage.Views().CloseCurrentViewOnLayer("Popups");
    _stage.WaitUntil([this] { return !IsOpen(); });
  }
};

TEST_F(DialADealScreenTest, OrdersThePacksByPriceAndOpensOnTheBest) {
  // The tiers spread the packs over the places 0 to 5. They agree with i * 5 / (n - 1), rounded,
  // with 2.5 going to 2: four packs give 0, 1.67, 3.33 and 5, hence 0, 2, 3 and 5. The default is
  // the index n / 2, so 1 for three packs and 2 for four or five. In the last case the pack marked
  // as best value wins, at index 4 instead of 3.
  const struct {
    Strings Products;
    std::vector<int> Tiers;
    int Default;
  } cases[] = {{{Product(3), Product(1), Product(2)}, {0, 2, 5}, 1},
               {{Product(1), Product(2), Product(3), Product(4)}, {0, 2, 3, 5}, 2},
               {{Product(1), Product(2), Product(3), Product(4), Product(5)}, {0, 1, 2, 4, 5}, 2},
               {{Product(6), Product(1), Product(2), Product(3), Product(4), Product(5, R"("best_value": true)")},
                {0, 1, 2, 3, 4, 5},
                4}};
  for (const auto& each : cases) {
    Sell(each.Products);
    const auto model = DialADealViewModel::Of(Get<DialADealModel>().GetStoreProducts());
    std::vector<int> tiers;
    Strings ids, sorted;
    for (const auto& product : model.Products) {
      tiers.push_back(product.RelativeTier);
      ids.push_back(product.Product->ProductId());
    }
    sorted = ids;
    // Sorting the ids as text matches the order of prices here, because they have one digit each.
    // A price of 10 would come before 2.
    std::ranges::sort(sorted);
    EXPECT_EQ(tiers, each.Tiers);
    EXPECT_EQ(ids, sorted);
    EXPECT_EQ(model.DefaultProductIndex, each.Default);
  }

  // Two packs cost 1, and "b" is listed before "a". A sort that is not stable, or one that also
  // compares ids, could put "a" first.
  Sell({Product(4), R"({"id": "b", "price": {"amount": 1}})", R"({"id": "a", "price": {"amount": 1}})"});
  const auto model = DialADealViewModel::Of(Get<DialADealModel>().GetStoreProducts());
  EXPECT_EQ(model.Products[0].Product->Server().Id, "b") << "equal prices keep the catalog's order";
  EXPECT_TRUE(DialADealViewModel::Of({}).Products.empty());
}

TEST_F(DialADealScreenTest, SelectsAPackOnTheDialOrWithTheButtons) {
  auto& view = OpenDial();
  EXPECT_EQ(SelectedIn(view), 1);
  EXPECT_EQ(PriceIn(view), "$5");
  _stage.Tap(view.Purchase->PlusButton);
  EXPECT_EQ(SelectedIn(view), 2);
  EXPECT_EQ(PriceIn(view), "$9");
  // The pack for 9 is the last one, so there is nothing to increase to.
  EXPECT_FALSE(view.Purchase->PlusButton->Interactable);
  _stage.Tap(view.Purchase->MinusButton);
  EXPECT_EQ(SelectedIn(view), 1);

  view.Dial->Segments()[0]->SelectButton->Click();
  EXPECT_EQ(SelectedIn(view), 0);
  EXPECT_EQ(PriceIn(view), "$2");
  EXPECT_FALSE(view.Purchase->MinusButton->Interactable);
  // A second click on the selected segment must keep the selection and not clear it.
  view.Dial->Segments()[0]->SelectButton->Click();
  EXPECT_EQ(SelectedIn(view), 0);
  // The back button does not close the dial. The state is checked after a few frames, to leave
  // time for a closing to show.
  _stage.PressBack();
  _stage.Step(3);
  EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::DialADeal));
  _stage.Tap(view.CloseButton);
  _stage.WaitUntil([this] { return !IsOpen(); });
  EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::DialADeal));
  constexpr const char* kView = "non_incremental_dial_a_deal_view";
  // The clicks carry the pack that is selected afterwards, counted from 1: increasing from the
  // second pack logs 3, and decreasing logs 2. Choosing a segment on the dial logs nothing. The
  // zeros of the view events are the coin balance.
  EXPECT_THAT(TakeEvents(), ElementsAre(Format("feature_view_opened {0} 0 at Lobby", kView),
                                        Format("screen_clicked increase 3 at {0}", kView),
                                        Format("screen_clicked decrease 2 at {0}", kView),
                                        Format("feature_view_closed {0} 0 at Lobby", kView)));
}

TEST_F(DialADealScreenTest, CanCloseWhileItOpens) {
  // Closes the screen after 0 to 5 frames, to catch each stage of its opening animation. The wait
  // afterwards lets a step that is still scheduled run against the closed view.
  for (int frames = 0; frames < 6; ++frames) {
    SCOPED_TRACE(frames);
    Spawn(_open->Execute("Lobby", nullptr));
    _store->Reload->Dispatch();
    _stage.WaitUntil([this] { return IsOpen(); });
    _stage.Step(frames);
    Close();
    _stage.Wait(3);
  }
}

// Whichever way it ends, the player can try again or leave.
TEST_F(DialADealScreenTest, EndsEveryPurchase) {
  const struct {
    const char* What;
    std::function<void()> End;
    Strings Errors;
  } cases[] = {
      {"cancelled", [&] { _store->Purchase->OnCancel(); }, {}},
      {"cancelled, as an error", [&] { _store->Purchase->OnFail(PaymentError::PaymentUserCanceled()); }, {}},
      {"failed", [&] { _store->Purchase->OnFail(PaymentError::PaymentFailed()); }, {"ERROR_PAYMENT_FAILED"}},
  };
  // One screen serves the whole loop, which also shows that the button works again after each
  // ending.
  auto& view = OpenDial();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    _stage.Tap(view.Purchase->PurchaseButton);
    // The tap buys the pack selected at the start, the middle one of 2, 5 and 9.
    EXPECT_EQ(_store->Sold, "5");
    EXPECT_TRUE(IsLoading());
    EXPECT_FALSE(view.Purchase->PurchaseButton->Interactable);
    each.End();
    EXPECT_FALSE(IsLoading());
    EXPECT_TRUE(view.Purchase->PurchaseButton->Interactable);
    // Both ways of cancelling stay silent. Taking the errors also clears them for the next case.
    EXPECT_EQ(TakeErrors(), each.Errors);
    _stage.Step(2);
  }

  _store->IsDisabled = true;
  _stage.Tap(view.Purchase->PurchaseButton);
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_PAYMENT_SHOP_DISABLED"));
  _store->IsDisabled = false;
  // The catalog changes under the open screen, which still has the pack for 5 selected.
  Sell({Product(1), Product(2), Product(3)});
  _stage.Tap(view.Purchase->PurchaseButton);
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_PAYMENT_LOAD_CATALOG")) << "the pack is not sold any more";
  EXPECT_FALSE(IsLoading());
  _stage.Step();
  _stage.Tap(view.CloseButton);
  _stage.WaitUntil([this] { return !IsOpen(); });
}

TEST_F(DialADealScreenTest, HandsOverWhatWasBought) {
  const struct {
    const char* What;
    std::string Awards;
    std::function<void()> End;
    // True where the rewards were not collected on the screen, so that what the player owns has to
    // be fetched.
    bool IsLeftForLater = false;
  } cases[] = {
      {"coins", kCoins, [&] { _rewards->Landed(); }},
      {"an orb", kOrb,
       [&] {
         _rewards->Landed();
         // Landing alone must not close the screen while there is an orb. The frames give a
         // premature closing time to show.
         _stage.Step(3);
         EXPECT_TRUE(IsOpen()) << "until the orb is revealed";
         _rewards->RevealStarted();
       }},
      {"an orb that cannot be collected", kOrb,
       [&] {
         _rewards->Landed();
         _rewards->NothingToReveal();
       },
       true},
      {"an orb, but the screen closes before it is collected", kOrb, [&] { Close(); }, true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // The fake is shared by the cases, so its records are reset before each purchase.
    _rewards->Claimed.clear();
    _rewards->TimesFetched = 0;
    auto& view = BuyAndWait(each.Awards);
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(SelectedIn(view), -1) << "the dial is over";
    _stage.Tap(view.Receipt->ClaimButton);
    EXPECT_FALSE(view.Receipt->ClaimButton->Interactable);
    // Stops the test here if nothing was claimed, since the next line reads the first element.
    ASSERT_FALSE(_rewards->Claimed.empty());
    EXPECT_EQ(_rewards->Claimed[0], RewardType::Coins);
    each.End();
    _stage.WaitUntil([this] { return !IsOpen(); });
    // The flag counts as 1 or 0, so this expects exactly one fetch for rewards left behind and
    // none for those collected.
    EXPECT_EQ(_rewards->TimesFetched, each.IsLeftForLater);
  }
}

TEST_F(DialADealScreenTest, CongratulatesOnWildcards) {
  constexpr const char* kWildcard = R"("awards": [{"type": "collectables_box", "award_data": {"wildcard": true}}])";
  for (const bool isOn : {true, false}) {
    SCOPED_TRACE(isOn);
    // With the feature off, the same box must close the screen without congratulations.
    _rewards->HasWildcards = isOn;
    _rewards->Congratulations.reset();
    _stage.Tap(BuyAndWait(kWildcard).Receipt->ClaimButton);
    _rewards->Landed();
    EXPECT_EQ(_rewards->Congratulations.has_value(), isOn);
    if (isOn) {
      EXPECT_TRUE(_rewards->Congratulations->RefreshCollectables);
      // The screen stays behind the congratulations and closes after their callback has been
      // called.
      _stage.Step(3);
      EXPECT_TRUE(IsOpen());
      _rewards->Congratulations->OnWildCardsCongratsClosed();
    }
    _stage.WaitUntil([this] { return !IsOpen(); });
  }
}

// The backend has paid already, however the player leaves.
TEST_F(DialADealScreenTest, FetchesWhatWasNotClaimed) {
  // The purchase has succeeded and the receipt is shown, but the player leaves without claiming.
  _stage.Tap(BuyAndWait(kCoins).CloseButton);
  _stage.WaitUntil([this] { return !IsOpen(); });
  EXPECT_EQ(_rewards->TimesFetched, 1);

  _stage.Tap(OpenDial().Purchase->PurchaseButton);
  // Here the screen is gone before the store answers. The success that comes afterwards must still
  // fetch the rewards, which makes the count 2, and must not leave the loading panel up.
  Close();
  _store->Purchase->OnSuccess(Bought(kCoins));
  EXPECT_EQ(_rewards->TimesFetched, 2);
  EXPECT_FALSE(IsLoading());
}

TEST_F(DialADealScreenTest, CountsDownTheTimeOfItsBanner) {
  const auto banner = std::make_shared<crm::FakeCrmItem>("deal", "{}");
  auto& view = OpenDial(banner);
  EXPECT_TRUE(view.DealTimer->Owner().IsActive());
  EXPECT_EQ(_stage.TextOf(view.DealTimer), "03:00:00");
  // A banner without an end must not count as one whose time is up.
  banner->Left = crm::kNeverExpires;
  _stage.Wait(2);
  EXPECT_FALSE(view.Expiry->Owner().IsActive());

  _stage.Tap(view.Purchase->PurchaseButton);
  // The time runs out while the store is still busy. The notice has to wait until the purchase is
  // cancelled, and appears afterwards without another change of the banner.
  banner->Left = {};
  _stage.Wait(2);
  EXPECT_FALSE(view.Expiry->Owner().IsActive()) << "not during a purchase";
  _store->Purchase->OnCancel();
  _stage.Wait(2);
  EXPECT_TRUE(view.Expiry->Owner().IsActive());
  EXPECT_FALSE(view.Dial->Segments()[0]->SelectButton->Interactable);
  _stage.Tap(view.Expiry->OkButton);
  _stage.WaitUntil([this] { return !IsOpen(); });

  // Opened without a banner, the dial has neither a timer nor an expiry.
  auto& unlimited = OpenDial();
  _stage.Wait(3);
  EXPECT_FALSE(unlimited.DealTimer->Owner().IsActive());
  EXPECT_FALSE(unlimited.Expiry->Owner().IsActive());
}

TEST_F(DialADealScreenTest, ShowsTheOddsOfTheOrbsUntilTheDealExpires) {
  // Stands in for the view manager and records what is opened, its payload and the layer that is
  // closed, so no odds popup is built.
  struct OddsPopup final : views::RecordingViewManager {
    // Compares addresses, so the popup counts as open only if the very same definition was opened
    // last.
    bool IsViewOpen(const views::ViewDefinition& view) const override { return Opened.get() == &view; }
    void CloseCurrentViewOnLayer(const std::string& layer) override { Closed = layer; }
    std::string Closed;
  };
  const auto odds = Make<OddsPopup>();
  // Only the presenter gets this fake. The command and the stage keep the real manager, so the
  // dial itself still opens.
  _stage.Container().Instance(odds).As<views::IQuellstarViewManager>().OnlyInto<DialADealMainPresenter>();
  EXPECT_FALSE(OpenDial().InfoButton->Owner().IsActive()) << "there are no orbs";
  Close();
  // The pack for 9 has an orb and the one for 2 has coins. The button for the odds must appear,
  // and its payload holds the orb's id 7 and nothing for the coins.
  Sell({Product(9, kOrb), Product(2, kCoins), Product(5)});
  const auto banner = std::make_shared<crm::FakeCrmItem>("deal", "{}");
  auto& view = OpenDial(banner);
  EXPECT_FALSE(view.InfoButton->Interactable) << "the template's animation decides when";
  // Set by hand, because the tap needs the button enabled and no animation does it here.
  view.InfoButton->Interactable = true;
  _stage.Tap(view.InfoButton);
  EXPECT_TRUE(odds->HasOpened(views::ViewDefinitions::DialADealOrbOddsInformationView));
  EXPECT_THAT(odds->PayloadAs<std::vector<int>>(), ElementsAre(7));
  banner->Left = {};
  _stage.Wait(2);
  _stage.Tap(view.Expiry->OkButton);
  // Confirming the expiry also closes the odds, which lie on a layer above the dial and would
  // otherwise stay open.
  EXPECT_EQ(odds->Closed, "PopupsUpper");
  _stage.WaitUntil([this] { return !IsOpen(); });
}

}  // namespace
}  // namespace qs::offers
