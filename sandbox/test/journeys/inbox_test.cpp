/*
 * Follows items of the inbox from their arrival to what they give: coins, gems, orbs, purchases
 * and gifts for videos. The fixture builds new items from a stored push and overrides just the
 * parts a test cares about, then announces them as the backend would. An item is either used from
 * its popup in the lobby or from the list in the inbox, and it must leave the list once it is
 * used, but not before. The tests check this with the number of items, which is four at the start,
 * and with the balances on both sides. The stores for products and videos give the answers that a
 * test chooses.
 */
#include "base/format.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class InboxJourney : public Journey {
 protected:
  // A new item arrives, which is offered in the lobby. `more` changes its record.
  void SendItem(int id, const JsonObject& target, const JsonObject& more = {}) {
    const JsonObject data{{"offer_id", Format("sent_{0}", id)}, {"delivery_method", JsonObject{{"target", target}}}};
    // `more` is merged last and so wins over the values above. Nested objects are joined, not
    // replaced: a test can give a delivery_method with another type, and the target set here
    // remains.
    const Json item = Merged(JsonObject{{"id", id}, {"data", data}}, more);
    const JsonObject change{{"data", JsonObject{{"show_item", item}}}};
    // The stored push supplies whatever the record leaves out, for example the amount of a target
    // that names just its type.
    Announce(Merged(GetBackend().File("pushes/inbox_item.json"), change).Members());
  }
  // Takes the first catalog of a stored push, so that tests can put it into targets of their own.
  Json CatalogIn(const char* file) {
    return GetBackend().File(file)["delivery_method"]["target"]["catalogs"].Items().at(0);
  }
  // An orb with a single content of 40,000 coins, which makes its effect on the balance exact.
  static JsonObject Orb() {
    const JsonObject coins{{"id", 2}, {"type", "coins"}, {"value", 40000}};
    const JsonObject orb{{"reward_pack_id", 1},
                         {"asset_id", "reward_pack_gold"},
                         {"name", "Rare Orb"},
                         {"amount", 1},
                         {"rewards", JsonArray{Json(coins)}}};
    return {{"type", "reward_pack"}, {"target_id", 1}, {"value", orb}};
  }
  void OpenInbox() {
    Tap("InboxButton");
    _stage.WaitForView(*ViewDefinitions::CrmInboxMenuView);
    _stage.WaitUntil([&] { return !Items().empty(); });
    _stage.Wait(2);
  }
  // Looks the list up at each call. Positions shift when an item arrives or leaves, so ask again
  // after each change.
  const std::vector<std::shared_ptr<GameObject>>& Items() { return _stage.Find("CRMInboxView/List").Children(); }
  void OpenItem(int index) {
    _stage.Tap(*Items().at(index));
    _stage.Wait(2);
  }
};

TEST_F(InboxJourney, GivesWhatThePlayerCollectsAndChooses) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t gems = GetPlayer().Balance("gems");
  OpenInbox();
  Tap("Collect");
  // The item's disappearance marks the end of the click, so the balance is read after it.
  _stage.WaitUntil([&] { return !_stage.Shows("Coins for you"); }, 60);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 40000);
  WaitForWords("2,540,000");

  // The collected item has left, so index 1 counts in the shortened list.
  OpenItem(1);
  _stage.Tap(*_stage.Find("Options").Children().at(1));
  _stage.WaitUntil([&] { return !_stage.Shows("Choose your gift"); }, 60);
  EXPECT_EQ(GetPlayer().Balance("gems"), gems + 20);
  // Only the chosen option is given: the gems rise by 20 and the coins stay as they were.
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 40000);
}

TEST_F(InboxJourney, OffersANewItemOnceInTheLobby) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/inbox_item.json");
  Tap("CRMPopupView/Collect");
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  _stage.Wait(5);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 75'000);
  EXPECT_EQ(WrongBalances(), "");

  SendItem(10, {{"type", "gems"}, {"points", 5}});
  // Closing is not using. The item must not be offered again after the restart, but it has to be
  // in the inbox.
  Tap("CRMPopupView/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
  SoftRestart();
  _stage.Wait(10);
  EXPECT_TRUE(IsInLobby());
  OpenInbox();
  EXPECT_EQ(Items().size(), 5u) << "the used item has left, the closed one is still there";
}

TEST_F(InboxJourney, CountsGemsThatAreGivenAsACurrency) {
  StartToLobby();
  SendItem(10, {{"type", "currency"}, {"value", JsonObject{{"type", "gems"}, {"value", 5}}}},
           {{"data", JsonObject{{"delivery_delay", 1000}}}});
  OpenInbox();
  Tap("CRMInboxView/Collect");
  _stage.Wait(8);
  EXPECT_EQ(WrongBalances(), "") << "the inbox is still open";
}

// The popups in which the player opens an orb take the place of the inbox's popup.
TEST_F(InboxJourney, GivesAnOrbAndThenOffersTheNextItem) {
  StartToLobby();
  const std::int64_t before = GetPlayer().Balance("coins");
  SendItem(10, Orb());
  Tap("CRMPopupView/Collect");
  Tap("Choice/Open");
  WaitForWords("40,000");
  Tap("Collecting/Collect");
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  _stage.Wait(5);
  EXPECT_EQ(GetPlayer().Balance("coins"), before + 40'000);
  EXPECT_EQ(WrongBalances(), "");

  // A target that gives nothing still has to be used up, which the count of four below shows for
  // both sent items.
  SendItem(11, {{"type", "blank"}});
  Tap("CRMPopupView/Plain/Use");
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  OpenInbox();
  EXPECT_EQ(Items().size(), 4u) << "the used items have left";
}

TEST_F(InboxJourney, SellsTheOfferThatThePlayerTaps) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenInbox();
  OpenItem(3);
  Tap("VariableCrmTwoOffers/Second/Buy");
  WaitForWords("Thank you for your purchase!");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 1'500'000);
  EXPECT_EQ(CountRequests("POST /payments"), 1u);
}

TEST_F(InboxJourney, IsThereAgainAfterTheBackKeyHasClosedAComparison) {
  StartToLobby();
  OpenInbox();
  OpenItem(3);
  Tap("InboxVariableItem/Info");
  _stage.WaitForView(*ViewDefinitions::VariableCrmProductInformationView);
  _stage.Wait(1);
  // The key must close just the comparison. If it closed the inbox with it, the button below
  // couldn't be tapped.
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::VariableCrmProductInformationView));
  EXPECT_TRUE(CanTap("InboxVariableItem/Info"));
}

TEST_F(InboxJourney, KeepsAnOfferUntilItIsPaidFor) {
  StartToLobby();
  // Buy comes last because it uses up the offer. The check for four items in the second and third
  // round shows that the cancelled and the failed purchase have kept it.
  for (const auto outcome : {PlayStore::Outcome::Cancel, PlayStore::Outcome::Fail, PlayStore::Outcome::Buy}) {
    GetStore().Preset = outcome;
    OpenInbox();
    // Stops the test here if an item is missing, since the next step needs index 3.
    ASSERT_EQ(Items().size(), 4u);
    OpenItem(3);
    Tap("VariableCrmTwoOffers/Second/Buy");
    _stage.Wait(5);
    FindBackToTheLobby();
  }
  OpenInbox();
  EXPECT_EQ(Items().size(), 3u);
}

TEST_F(InboxJourney, KeepsTheGiftOfAVideoUntilItIsWatched) {
  StartToLobby();
  AnnounceFile("pushes/inbox_ad.json");
  Tap("CRMPopupView/Close");
  // The failed video comes first and must leave the item in place. The new item stands at index 0,
  // before the four from the start.
  for (const auto outcome : {AdNetwork::Outcome::Fail, AdNetwork::Outcome::Watch}) {
    OpenInbox();
    ASSERT_EQ(Items().size(), 5u);
    OpenItem(0);
    Tap("CRMInboxView/InboxOption");
    // The decision can be made once the client has asked for the video, not before.
    _stage.WaitUntil([&] { return GetAds().IsAsked(); });
    GetAds().Decide(outcome);
    _stage.Wait(5);
    FindBackToTheLobby();
  }
  OpenInbox();
  EXPECT_EQ(Items().size(), 4u);
}

TEST_F(InboxJourney, SellsWhatThePlayerChoosesInTheInformation) {
  // Splits one catalog into a target for each product, so that a choice of product is also a
  // choice of target.
  const Json catalog = CatalogIn("pushes/crm_catalog.json");
  JsonArray targets;
  for (const Json& product : catalog["products"].Items()) {
    JsonObject sold = catalog.Members();
    sold["products"] = JsonArray{product};
    // The size is read before the new target is added, so the ids run 1, 2 and so on. The button
    // with index 1 below therefore has to send target_id 2.
    targets.push_back(
        JsonObject{{"type", "product"}, {"target_id", targets.size() + 1}, {"catalogs", JsonArray{Json(sold)}}});
  }
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  SendItem(10, {{"type", "multiple"}, {"target_to_award", "user_choice"}, {"targets", targets}});
  Tap("CRMPopupView/Info");
  Tap("CatalogProductInformationView/Buy[1]");
  WaitForWords("Thank you for your purchase!");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 1'500'000);
  EXPECT_EQ(CountRequests("POST /payments"), 1u);
  const auto clicks = _stage.Backend().Sent("POST /api/inbox/external/v1/inbox/item/10");
  // Without this stop, front() would read from an empty list if no click was sent.
  ASSERT_EQ(clicks.size(), 1u);
  EXPECT_EQ(Request(clicks.front()).Text("target_id"), "2");
}

// The first target sells two products, so the second tile belongs to it too.
TEST_F(InboxJourney, SellsTheTappedTileOfAChoice) {
  // Tiles and targets are counted differently here. Tile 2 is the second product of target 1,
  // worth 1,500,000 coins; whoever takes the tile's number for the target's would sell the product
  // of target 2.
  const JsonObject two{
      {"type", "product"}, {"target_id", 1}, {"catalogs", JsonArray{CatalogIn("pushes/crm_catalog.json")}}};
  const JsonObject one{
      {"type", "product"}, {"target_id", 2}, {"catalogs", JsonArray{CatalogIn("pushes/crm_product.json")}}};
  const JsonObject choice{
      {"type", "multiple"}, {"target_to_award", "user_choice"}, {"targets", JsonArray{Json(two), Json(one)}}};
  const JsonObject method{{"type", "variable_crm"}, {"internal_name", "two_offers"}};
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  SendItem(10, choice, {{"data", JsonObject{{"delivery_method", method}}}});
  Tap("VariableCrmTwoOffers/Second/Buy");
  WaitForWords("Thank you for your purchase!");
  EXPECT_EQ(GetPlayer().Balance("coins") - coins, 1'500'000);
}

// The backend accepts the click, but the client's answer and the player's record come after the item's end.
TEST_F(InboxJourney, GivesWhatAnItemBringsThatEndsMeanwhile) {
  const JsonObject sale{{"type", "product_catalog"}, {"catalogs", JsonArray{CatalogIn("pushes/crm_product.json")}}};
  // IsGiven is evaluated after the tap and the wait, since each kind shows its success elsewhere:
  // in the counters, in the orb's popup or in the store's question.
  const struct {
    const char* What;
    JsonObject Target;
    const char* Button;
    std::function<bool()> IsGiven;
  } cases[] = {
      {"coins", {{"type", "coins"}}, "CRMPopupView/Collect", [&] { return WrongBalances().empty(); }},
      {"an orb", Orb(), "CRMPopupView/Collect", [&] { return CanTap("Choice/Open"); }},
      {"a sale", sale, "CRMPopupView/Options/InboxBuyOption", [&] { return GetStore().IsAsked(); }},
  };
  StartToLobby();
  // Holds back the player's record, so that it arrives about when the item ends or later.
  DelayAnswers("POST /game_updates", 2);
  int id = 10;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // Taken right before the item is sent, so it is at most a little earlier than the item's real
    // end. The tap comes once less than 2.5 of the 12 seconds are left, about 9.5 seconds after
    // this line.
    const DateTime end = DateTime::UtcNow() + TimeSpan::FromSeconds(12);
    // Each case gets an id of its own, 10 to 12, so that none is mistaken for an item that was
    // used before.
    SendItem(id++, each.Target, {{"expires_in", 12}});
    _stage.WaitUntil([&] { return DateTime::UtcNow() > end - TimeSpan::FromSeconds(2.5); }, 20);
    Tap(each.Button);
    _stage.Wait(15);
    EXPECT_TRUE(each.IsGiven());
    // The sale leaves the store's question open, and it has to be answered before the way back to
    // the lobby.
    if (GetStore().IsAsked()) GetStore().Decide(PlayStore::Outcome::Cancel);
    FindBackToTheLobby();
  }
}

}  // namespace
}  // namespace qs::sandbox
