/*
 * Checks the lobby button that leads straight to a feature, and at the end a helper that
 * recognises a web store target. The fixture gives the view one button template per target and two
 * wheel bonuses, then opens it. Tests switch features on through the fakes, add offers to the menu
 * and compare the button on screen with how often the offer was shown and closed. Time is moved by
 * hand, either on the shared clock or on the offer itself.
 */
#include "api/bonuses/records.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/lobby/offers/test/offers_stage.h"

namespace qs::lobby {
namespace {

class DirectOfferTest : public testing::Test {
 protected:
  DirectOfferTest() {
    using enum api::crm::CrmUiElementType;
    AddDirectButtons(_stage.Prepare<CrmDirectOfferButtonView>(),
                     {{"special_wheel", SpecialWheel},
                      {"rolling_offer", RollingOffer},
                      {"non_incremental_dial_a_deal", NonIncrementalDialADeal},
                      {"reward_chase", RewardChase},
                      {"missions", Missions}});
    _view = &_stage.Show<CrmDirectOfferButtonView>();
    // The gold bonus belongs to item 7, while the bare one below names no item. The wheel test
    // depends on that difference.
    _features.Wheels->Bonuses["gold"] =
        api::Read<api::bonuses::ItemConsumeBonus>(R"({"allocated_item": {"allocated_item_id": "7"}})");
    _features.Wheels->Bonuses["bare"] = std::make_shared<api::bonuses::ItemConsumeBonus>();
  }

  // Reading the buttons runs a frame first, so a button that has expired or been dropped is gone
  // by the time of the answer.
  bool HasButton() { return !_stage.All<CrmDirectOfferButton>().empty(); }
  CrmDirectOfferButton& Shown() { return _stage.Only<CrmDirectOfferButton>(); }
  std::shared_ptr<crm::FakeCrmItem> AddChase(const std::string& id, TimeSpan left = TimeSpan::FromHours(3)) {
    // The feature is switched on before the offer is added, since an offer whose feature is off
    // gets no button on arrival.
    _features.GoldenCases->IsOn = true;
    return _deals.Add(id, DirectBanner(UiTarget("reward_chase")), left);
  }

  OffersStage _stage;
  // The reference is const, but the fakes hang on pointers, so tests can still switch features and
  // move end times.
  const FakeOfferFeatures& _features = _stage.Features;
  FakeDealsMenu& _deals = _stage.Deals;
  CrmDirectOfferButtonView* _view = nullptr;
};

TEST_F(DirectOfferTest, ShowsTheButtonOfAFeatureThatCanOpen) {
  // The pointers let the loop turn on exactly the feature under test. Features from earlier rounds
  // stay on, which does no harm because each round adds an offer for its own target.
  const std::pair<const char*, bool*> cases[] = {{"special_wheel", &_features.Wheels->IsOn},
                                                 {"rolling_offer", &_features.RollingOffer->IsOn},
                                                 {"non_incremental_dial_a_deal", &_features.DialADeal->IsOn},
                                                 {"reward_chase", &_features.GoldenCases->IsOn}};
  for (const auto& [element, isOn] : cases) {
    SCOPED_TRACE(element);
    const auto item = _deals.Add("a", DirectBanner(UiTarget(element, "gold")));
    EXPECT_FALSE(HasButton());
    *isOn = true;
    // The first update makes the view look at the offer again now that its feature can open. The
    // second shows it once more without closing it, hence two shown and none closed below.
    _deals.CrmItemsUpdated();
    _deals.CrmItemsUpdated();
    EXPECT_THAT(Shown().Name(), testing::StartsWith(element));
    EXPECT_TRUE(_view->Decoration->IsActive());
    EXPECT_EQ(std::pair(item->TimesShown, item->TimesClosed), std::pair(2, 0));

    _deals.Add("b", ImageBanner());
    EXPECT_FALSE(HasButton());
    EXPECT_FALSE(_view->Decoration->IsActive());
    _deals.Remove("a");
    _deals.Remove("b");
    // Hiding the button for the second offer and then removing both closes the first offer once,
    // not twice.
    EXPECT_EQ(item->TimesClosed, 1);
  }
  // The fixture has a template for this target too, so a missing template is not the reason for
  // the missing button.
  _deals.Add("a", DirectBanner(UiTarget("missions")));
  EXPECT_FALSE(HasButton());

  // The feature is on, yet without a template the offer must not even be counted as shown.
  _view->DirectOfferButtonTypes.Clear();
  EXPECT_EQ(AddChase("a")->TimesShown, 0) << "without a template";
}

TEST_F(DirectOfferTest, AWheelOfferMustBeForTheItemOfItsBonus) {
  _features.Wheels->IsOn = true;
  // Builds an offer with two targets, an allocated item and a wheel. The button appears only when
  // the wheel's bonus is for that same item: gold with 7 passes, gold with 8 does not.
  const auto shows = [&](const std::string& wheel, const std::string& itemId) {
    _deals.Remove("a");
    _deals.Add(
        "a", DirectBanner(
                 R"({"type": "multiple", "targets": [{"type": "allocated_item", "item_info": {"allocated_item_id": ")" +
                 itemId + R"("}}, )" + UiTarget("special_wheel", wheel) + "]}"));
    return HasButton();
  };
  EXPECT_TRUE(shows("gold", "7"));
  EXPECT_FALSE(shows("gold", "8"));
  EXPECT_FALSE(shows("bare", "7"));
  // A bonus for another item, or for none, hides the button without a report. Only a wheel whose
  // bonus is unknown, like silver below, is reported, and silently.
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());

  EXPECT_FALSE(shows("silver", "7"));
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  const auto& report = _stage.Errors().Reports[0];
  EXPECT_EQ(report.Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(report.Reported.Description, "ERROR_BONUS_INVALID");
  EXPECT_EQ(MessageOf(report.Reported.Exception()), "general bonus is not available");
}

TEST_F(DirectOfferTest, CountsDownToTheOffersEndAndThenClosesIt) {
  _features.RollingOffer->IsOn = true;
  // The rolling offer counts down to the end given by its feature, while the chase offer further
  // down counts the time left on the item itself.
  _features.RollingOffer->End = _stage.Around->Now + TimeSpan::FromMinutes(5);
  const auto rolling = _deals.Add("a", DirectBanner(UiTarget("rolling_offer")));
  EXPECT_EQ(_stage.TextOf(Shown().ButtonTimer), "00:05:00");
  // Moving the clock onto the end is enough. No menu update follows; the frame that HasButton runs
  // drops the button and closes the offer.
  _stage.Around->Now = _features.RollingOffer->End;
  EXPECT_FALSE(HasButton());
  EXPECT_EQ(rolling->TimesClosed, 1);

  const auto chase = AddChase("a");
  EXPECT_EQ(_stage.TextOf(Shown().ButtonTimer), "03:00:00");
  // An offer that stops expiring while its button is up keeps the last time shown.
  chase->Left = crm::kNeverExpires;
  EXPECT_EQ(_stage.TextOf(Shown().ButtonTimer), "03:00:00");
  chase->Left = {};
  EXPECT_FALSE(HasButton());
}

// The feature can fail to open. The menu drops the offer only once its screen is open.
TEST_F(DirectOfferTest, StaysAfterATapUntilTheMenuDropsIt) {
  const auto item = AddChase("a");
  for (int taps = 0; taps < 2; ++taps) {
    _stage.Tap(Shown().OfferButton);
    // Taking the calls out empties the list, so the second round proves that its own tap opened
    // the offer again.
    EXPECT_THAT(std::exchange(_deals.Calls, {}), testing::Contains("open a"));
  }
  _deals.Remove("a");
  EXPECT_FALSE(HasButton());
  EXPECT_EQ(item->TimesClosed, 1);
}

TEST_F(DirectOfferTest, AnOfferStaysOpenWhenItsFeatureGoesOffOrTheLobbyCloses) {
  const auto item = AddChase("a");
  // An offer that already has its button keeps it when the feature goes off, whereas a new offer
  // would not get one.
  _features.GoldenCases->IsOn = false;
  _deals.CrmItemsUpdated();
  EXPECT_TRUE(HasButton());

  // Once the screen is closed, removing the offer from the menu no longer counts as closing it.
  _stage.CloseScreen();
  _deals.Remove("a");
  EXPECT_EQ(item->TimesClosed, 0);
}

TEST(CrmItemExtensionsTest, FindsTheWebStoreOnlyInAUrlTarget) {
  const auto url = [](const std::string& address) { return R"({"type": "url", "target_url": ")" + address + R"("})"; };
  // The search minds case and looks only at a url target on the top level. The store's name as a
  // parameter of another target, or in a url nested inside a multiple target, does not count, nor
  // does an empty or null target.
  const std::pair<std::string, bool> cases[] = {
      {url("https://pay.appcharge.test/x"), true},
      {url("https://pay.APPCHARGE.test/x"), false},
      {url(""), false},
      {UiTarget("missions", "appcharge"), false},
      {R"({"type": "multiple", "targets": [)" + url("appcharge") + "]}", false},
      {"null", false},
  };
  for (const auto& [target, expected] : cases) {
    EXPECT_EQ(crm::CrmItemExtensions::HasAppChargeUrlTarget(crm::FakeCrmItem("a", DirectBanner(target))), expected)
        << target;
  }
}

}  // namespace

}  // namespace qs::lobby
