/*
 * Checks how the CRM service delivers banners and tiles, takes them back, and keeps them from one
 * program run to the next. A test pushes records through the router, moves the clock, and then
 * compares three things: what the listener received, what the removal listener was told, and which
 * actions reached the API. Calling StartProgram in the middle of a test plays a new run over the
 * same store, so what arrives afterwards without a push was restored from it. Items is indexed
 * from the last Take, so an added or dropped Take shifts the indices that follow.
 */
#include <gmock/gmock.h>

#include "client/features/crm/delivery/test/crm_delivery_test.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

constexpr const char* kBanner = "banner_dynamic_crm";
constexpr const char* kHourly = R"("expiry_in_per_user": 3600)";

class CrmBoardTest : public CrmDeliveryTest {
 protected:
  // Some tests read this file to see what a later run would restore, and others overwrite it to
  // play a damaged or older store. It has to be the path that the service itself uses.
  static std::string StorePath() { return Platform::Get<Folders>().TemporaryCache + "/crm_store"; }
  // The tests expect an empty text here as soon as no offer is left to remember.
  static std::string Stored() { return Platform::Get<IFiles>().ReadText(StorePath()); }
};

TEST_F(CrmBoardTest, ShowsEverythingThatIsDue) {
  StartWithBoards();
  Push("a", kBanner);
  Push("b", kBanner);
  // For a tile both times count from its arrival: a delay of 10 and an expiry of 11 leave one
  // second to show it.
  Push("tile", "image_tile", R"("delivery_delay": 10, "expiry_in": 11)");
  // Delay and expiry fall on the same second, so no time is left for showing it. It is reported as
  // expired at once, not after the 10 seconds.
  Push("over before", "image_tile", R"("delivery_delay": 10, "expiry_in": 10)");
  EXPECT_THAT(Take(), ElementsAre("a", "b"));
  EXPECT_THAT(_api->TakeActions(), ElementsAre("expired over before t"));
  _time->Advance(10);
  EXPECT_THAT(Take(), ElementsAre("tile"));
  EXPECT_THAT(_api->TakeActions(), IsEmpty());
}

TEST_F(CrmBoardTest, RemovesATileWhenItsTimeIsUp) {
  StartWithBoards();
  Push("tile", "image_tile", R"("expiry_in": 10)");
  _listener->Items.at(0)->Shown(CrmAction::Primary);
  _time->Advance(5);
  Push("tile", "image_tile", R"("expiry_in": 10)");  // its listener keeps the first one
  _time->Advance(5);
  EXPECT_THAT(_removed->Take(), ElementsAre("tile"));
  // The record of a tile that the listener already has carries no token, unlike "expired over
  // before t" for one that was never handed over.
  EXPECT_THAT(_api->TakeActions(), ElementsAre("tile_shown tile t", "expired tile"));

  // This third copy comes at second 10 and ends at 20, while the second copy came at 5 and ends at
  // 15. The 9 seconds below pass the end at 15, which must not take the newer tile away.
  Push("tile", "image_tile", R"("expiry_in": 10)");
  _listener->Items.at(2)->Shown(CrmAction::Primary);
  _time->Advance(9);
  EXPECT_THAT(_removed->Take(), IsEmpty()) << "the end of the second one concerns no one";
  _time->Advance(1);
  EXPECT_THAT(_removed->Take(), ElementsAre("tile"));
}

TEST_F(CrmBoardTest, LogsTheTwoKindsOfActions) {
  StartWithBoards();
  Push("banner", kBanner);
  Push("tile", "image_tile");
  // A banner and a tile log alike. Primary actions carry the offer id in their event name, as in
  // "tile_shown", and Secondary ones have the plain name. A kind of showing counts once, but
  // clicks may repeat, and the two closes together leave one record, without a token.
  for (const auto& each : _listener->Items) {
    each->Shown(CrmAction::Primary);
    EXPECT_EQ(each->Shown(CrmAction::Primary)->State(), PromiseState::Failed);
    each->Shown(CrmAction::Secondary);
    each->Clicked({}, CrmAction::Primary);
    each->Clicked({}, CrmAction::Primary);
    each->Clicked({{"a", "b"}}, CrmAction::Secondary);
    EXPECT_EQ(each->Closed(CrmAction::Primary)->State(), PromiseState::Fulfilled);
    each->Closed(CrmAction::Secondary);
    const std::string id = each->OfferId();
    EXPECT_THAT(_api->TakeActions(),
                ElementsAre(id + "_shown " + id + " t", "shown " + id + " t", id + "_clicked " + id + " t",
                            id + "_clicked " + id + " t", "clicked " + id + R"( {"a":"b"} t)", "closed " + id));
  }
}

TEST_F(CrmBoardTest, ObeysOrdersToRemove) {
  StartWithBoards();
  for (const char* id : {"sale 1", "sale 2", "gift"}) Push(id, kBanner);
  for (const char* id : {"tile 1", "tile 2"}) Push(id, "image_tile");
  Push("later tile", "image_tile", R"("delivery_delay": 1)");
  _time->Advance(1);
  for (const auto& each : _listener->Items) each->Shown(CrmAction::Primary);
  // Sends one order and returns what it removed. The name and value go into the delivery method,
  // where the order's own fields are, and Take empties the list so that the next call sees just
  // its own removals.
  const auto remove = [&](const char* type, const char* name, const char* value) {
    Push("order", type, {}, "\"" + std::string(name) + "\": \"" + value + "\"");
    return _removed->Take();
  };
  EXPECT_THAT(remove("remove_banner", "banner_type", "banner_variable_crm"), IsEmpty());
  // Three banners have this type, yet one order takes away one of them, the oldest.
  EXPECT_THAT(remove("remove_banner", "banner_type", kBanner), ElementsAre("sale 1"));
  // The beginning of an id is enough: "gif" finds "gift". The same order again finds nothing more.
  EXPECT_THAT(remove("remove_banner_action", "banner_action_id", "gif"), ElementsAre("gift"));
  EXPECT_THAT(remove("remove_banner_action", "banner_action_id", "gif"), IsEmpty());
  EXPECT_THAT(remove("remove_tile_image", "tile_action_id", "later"), IsEmpty());
  EXPECT_THAT(remove("remove_tile_image", "tile_action_id", "tile"), ElementsAre("tile 1"));
  // An empty name removes nothing, although it would fit the start of any id.
  EXPECT_THAT(remove("remove_tile_image", "tile_action_id", ""), IsEmpty());
  EXPECT_THAT(remove("remove_tile_image", "tile_action_id", "tile"), ElementsAre("tile 2"));
}

TEST_F(CrmBoardTest, RemovesEachCopyOfAnOffer) {
  StartWithBoards();
  Listen(CrmDeliveryKind::InLobbyImageSpecialOfferBanner);
  const auto removeTile = [this](const std::string& name) {
    Push("order", "remove_tile_image", {}, R"("tile_action_id": ")" + name + '"');
  };
  // The first round keeps the offers waiting because the service is off. The second has the
  // service on and holds the downloads, so the order meets offers that are still loading.
  for (const bool isLoading : {false, true}) {
    SCOPED_TRACE(isLoading ? "while they load" : "while they wait for the lobby");
    _downloader->IsHeld = isLoading;
    _service->SetIsEnabled(isLoading);
    for (const char* type : {"image_tile", "in_lobby_image_special_offer_banner"}) {
      for (const char* id : {"sent twice", "other", "sent twice"}) Push(id, type);
    }
    removeTile("sent");
    Push("order", "remove_banner_action", {}, R"("banner_action_id": "sent")");
    // The downloads end after the orders, to show that a late image doesn't bring a removed offer
    // back.
    _downloader->Finish();
    _service->SetIsEnabled(true);
    EXPECT_THAT(Take(), ElementsAre("other", "other"));
    // Four copies are gone, two of each type, but the closing is reported once per type and not
    // once per copy.
    EXPECT_THAT(_api->TakeActions(), ElementsAre("closed sent twice t", "closed sent twice t"))
        << "a tile and a banner";
  }

  // The first gift has waited 400 seconds when the service comes on and the second 200, so the
  // second one is Items.at(0).
  _service->SetIsEnabled(false);
  Push("gift", "image_tile");
  _time->Advance(200);
  Push("gift", "image_tile");
  _time->Advance(200);
  _service->SetIsEnabled(true);  // the first one has waited too long
  _listener->Items.at(0)->Shown(CrmAction::Primary);
  _removed->Take();
  _service->SetIsEnabled(false);
  // This copy waits while the former one is on display. A single order must end both: the removal
  // listener hears of the displayed one, and nothing arrives when the service comes on again.
  Push("gift", "image_tile");
  removeTile("gift");
  EXPECT_THAT(_removed->Take(), ElementsAre("gift"));
  Take();
  _service->SetIsEnabled(true);
  EXPECT_THAT(Take(), IsEmpty());

  // Items 0 and 1 are copies of "sale 1". Using and retiring the first ends that offer, so the
  // order below reports "sale 2" and neither of the copies.
  for (const char* id : {"sale 1", "sale 1", "sale 2"}) Push(id, "image_tile");
  for (const int shown : {0, 2}) _listener->Items.at(shown)->Shown(CrmAction::Primary);
  _listener->Items.at(0)->Clicked({}, CrmAction::Primary);
  _service->Retire(*_listener->Items.at(0));
  _removed->Take();
  removeTile("sale");
  EXPECT_THAT(_removed->Take(), ElementsAre("sale 2")) << "the first sale has ended with its use";
}

TEST_F(CrmBoardTest, KeepsEveryOfferWhileItIsOff) {
  constexpr const char* kImageBanner = "in_lobby_image_special_offer_banner";
  StartWithBoards();
  Listen(CrmDeliveryKind::InLobbyImageSpecialOfferBanner);
  _downloader->IsHeld = true;
  for (const char* id : {"loading 1", "loading 2"}) Push(id, kImageBanner);
  _service->SetIsEnabled(false);
  _downloader->Finish();
  // The later copy of a banner takes the place of the earlier one and its position too, which is
  // why "sent twice" comes after "banner" below.
  for (const char* id : {"sent twice", "banner", "sent twice"}) Push(id, kBanner, kHourly);
  for (const char* id : {"tile 1", "tile 2"}) Push(id, "image_tile");
  EXPECT_THAT(Take(), IsEmpty());
  _service->SetIsEnabled(true);
  EXPECT_THAT(Take(), ElementsAre("loading 1", "loading 2", "banner", "sent twice", "tile 1", "tile 2"));

  _service->SetIsEnabled(false);
  Push("late", "image_tile");
  // One second more than the 300 that an offer may wait by default. The offers handed over before
  // stay out of the log, as that limit concerns waiting ones.
  _time->Advance(301);
  _service->SetIsEnabled(true);
  EXPECT_THAT(Take(), IsEmpty());
  EXPECT_THAT(_api->Actions, ElementsAre("expired late t"));
}

// A listener for other kinds must not take away what waits for its own.
TEST_F(CrmBoardTest, WaitsForItsListener) {
  ASSERT_TRUE(_service->Initialise(30, 1, {}));
  Push("banner", kBanner);
  Push("tile", "image_tile");
  Listen(CrmDeliveryKind::ImagePopup);
  EXPECT_THAT(Take(), IsEmpty());
  Listen(CrmDeliveryKind::ImageTile);
  EXPECT_THAT(Take(), ElementsAre("tile"));
  Listen(CrmDeliveryKind::BannerDynamic);
  EXPECT_THAT(Take(), ElementsAre("banner"));
  // The tile's image is fetched once, however many listeners come and ask for what is waiting.
  EXPECT_THAT(_downloader->Urls, ElementsAre("picture"));
}

TEST_F(CrmBoardTest, CallsBackForAPostponedOfferUntilItIsOver) {
  StartWithBoards();
  for (int copy = 0; copy < 2; ++copy) Push("removed", "image_tile");
  Push("short", "image_tile", R"("expiry_in": 3)");
  // Moving the items out leaves the listener empty, so a later Take returns just what the service
  // calls back with.
  const auto offers = std::exchange(_listener->Items, {});
  // Postpones the same items each time, also those that have ended in between, and lets one second
  // pass. "short" ends at second 3, so it returns at seconds 1 and 2 but not with the third call.
  const auto askAgain = [&] {
    for (const auto& each : offers) _service->Postpone(each, {_listener.get(), &Listener::OnCrm});
    _time->Advance(1);
    return Take();
  };
  EXPECT_THAT(askAgain(), ElementsAre("removed", "removed", "short"));
  Push("order", "remove_tile_image", {}, R"("tile_action_id": "removed")");
  EXPECT_THAT(askAgain(), ElementsAre("short"));
  EXPECT_THAT(askAgain(), IsEmpty());
}

TEST_F(CrmBoardTest, CountsTheTimeOfAPlayerFromTheFirstShowing) {
  StartWithBoards();
  Push("banner", kBanner, kHourly);
  Push("for ever", kBanner, R"("expiry_in_per_user": 0)");
  EXPECT_EQ(_listener->Items.at(1)->TimeLeft(), kNeverExpires);
  Take();
  _time->Advance(1800);
  // Nobody calls Shown in this test: handing the banner over starts its hour. The second push
  // after 1800 seconds therefore has 3600 - 1800 seconds left, not a new hour.
  Push("banner", kBanner, kHourly);
  EXPECT_EQ(_listener->Items.at(0)->TimeLeft(), TimeSpan::FromMinutes(30));
  Take();

  // Nothing is pushed after this start, so both offers come from the store, and the time already
  // used stays used.
  StartProgram();
  StartWithBoards();
  EXPECT_EQ(_listener->Items.at(0)->TimeLeft(), TimeSpan::FromMinutes(30));
  EXPECT_THAT(Take(), ElementsAre("banner", "for ever"));
  // One minute past the 30 that were left. The record must outlive the banner, or the next push
  // would start another hour.
  _time->Advance(1860);
  EXPECT_THAT(_removed->Take(), Not(IsEmpty()));
  Push("banner", kBanner, kHourly);
  EXPECT_THAT(Take(), IsEmpty());
  Push("for ever", kBanner, R"("expiry_in_per_user": 0)");
  EXPECT_THAT(Take(), ElementsAre("for ever"));

  // The used-up hour is remembered across a further run: the pushed banner stays away while the
  // endless one is restored.
  StartProgram();
  StartWithBoards();
  Push("banner", kBanner, kHourly);
  EXPECT_THAT(Take(), ElementsAre("for ever"));
}

TEST_F(CrmBoardTest, RemembersTheFirstShowingUntilTheBackendWithdrawsTheOffer) {
  StartWithBoards();
  Push("banner", kBanner, kHourly);
  StartProgram();
  // No listener is set, so that the banner waits here and can expire without being handed over.
  ASSERT_TRUE(_service->Initialise(30, 1, {}));
  _service->SetIsEnabled(false);
  Push("banner", kBanner, kHourly);
  _time->Advance(1800);
  _service->SetIsEnabled(true);  // it has waited too long
  EXPECT_THAT(_api->TakeActions(), ElementsAre("expired banner t"));
  Listen(CrmDeliveryKind::BannerDynamic);
  Take();
  Push("banner", kBanner, kHourly);
  // Expiring while it waited didn't erase the first showing, so half of the hour is still gone.
  EXPECT_EQ(_listener->Items.at(0)->TimeLeft(), TimeSpan::FromMinutes(30));

  Push("order", "remove_banner", {}, R"("banner_type": "banner_dynamic_crm")");
  EXPECT_EQ(Stored(), "");

  Push("tile", "image_tile", kHourly);
  StartProgram();
  ASSERT_TRUE(_service->Initialise(30, 1, {}));
  Push("order", "remove_tile_image", {}, R"("tile_action_id": "tile")");  // before the lobby has shown it
  EXPECT_EQ(Stored(), "");
}

TEST_F(CrmBoardTest, BringsNoUsedOfferBack) {
  StartWithBoards();
  Push("gift", "image_tile", R"("expiry_in_per_user": 3600)");
  _listener->Items.at(0)->Shown(CrmAction::Primary);
  // Retire follows the click because the outcome of the click decides whether the offer may be
  // forgotten.
  const auto use = [&](const std::shared_ptr<ICrmItem>& gift) {
    gift->Clicked({}, CrmAction::Primary);
    _service->Retire(*gift);
  };
  _api->IsOffline = true;
  use(_listener->Items.at(0));
  EXPECT_NE(Stored(), "") << "the player got nothing";
  _api->IsOffline = false;
  use(_listener->Items.at(0));
  // The click made offline is in the list too, since the test API records an attempt before it
  // fails. Just the successful one emptied the store.
  EXPECT_THAT(_api->TakeActions(), ElementsAre("tile_shown gift t", "tile_clicked gift t", "tile_clicked gift t"));
  EXPECT_EQ(Stored(), "");

  // The same gift again is a new one, which ends neither with the time of the used one nor before its own.
  _removed->Take();
  _time->Advance(1800);
  Push("gift", "image_tile", R"("expiry_in_per_user": 3600)");
  // The used gift would have ended at second 3600. The new one came at 1800 and ends at 5400, so
  // at 5399 neither end may have removed it.
  _time->Advance(3599);
  EXPECT_THAT(_removed->Take(), IsEmpty());
  Push("order", "remove_tile_image", {}, R"("tile_action_id": "gift")");
  EXPECT_EQ(_listener->Items.at(1)->Shown(CrmAction::Primary)->State(), PromiseState::Failed);
}

// The program may end between the change of the account and the new player's first record.
TEST_F(CrmBoardTest, RestoresOnlyTheOffersOfTheSameAccount) {
  BecomePlayer("1");
  StartWithBoards();
  Push("banner", kBanner, kHourly);
  const std::string ofTheFirst = Stored();
  // Player "1" has to come first: the start as "2" drops the foreign record from the store.
  for (const char* player : {"1", "2"}) {
    StartProgram();
    Take();
    BecomePlayer(player);
    StartWithBoards();
    EXPECT_EQ(Take().size(), player == std::string("1") ? 1u : 0u);
  }
  EXPECT_EQ(Stored(), "");

  // Earlier versions of the client didn't write the account.
  std::string old = ofTheFirst;
  const std::string account = R"(,"gameAccountId":"1")";
  // If the account isn't written in exactly this form, find returns npos and erase throws
  // std::out_of_range, so the test can't pass on an unchanged record.
  old.erase(old.find(account), account.size());
  // The write must come before StartProgram, since a new service reads the store while it is being
  // built.
  Platform::Get<IFiles>().Write(StorePath(), old);
  StartProgram();
  BecomePlayer("2");
  StartWithBoards();
  EXPECT_THAT(Take(), ElementsAre("banner"));
}

TEST_F(CrmBoardTest, RestoresABannerWhoseImageWasMissingOnce) {
  constexpr const char* kImageBanner = "in_lobby_image_special_offer_banner";
  const auto start = [&] {
    Take();
    StartProgram();
    ASSERT_TRUE(_service->Initialise(30, 1, {}));
    Listen(CrmDeliveryKind::InLobbyImageSpecialOfferBanner);
  };
  start();
  Push("banner", kImageBanner, kHourly);
  EXPECT_THAT(Take(), ElementsAre("banner"));
  _time->Advance(1800);
  // A failed download hides the banner for this run but must leave its record, from which the next
  // run restores it with the time that is left.
  _downloader->IsOffline = true;
  start();
  EXPECT_THAT(Take(), IsEmpty());
  _downloader->IsOffline = false;
  start();
  ASSERT_EQ(_listener->Items.size(), 1u);
  EXPECT_EQ(_listener->Items[0]->TimeLeft(), TimeSpan::FromMinutes(30));
}

TEST_F(CrmBoardTest, KeepsTheGoodRecordsOfADamagedFile) {
  StartWithBoards();
  Push("a|b", kBanner, kHourly);
  Push("c", kBanner, kHourly);
  // '|' separates the records in the file, so one inside an id is written as an escape. Two
  // records therefore contain exactly one '|'.
  EXPECT_THAT(Stored(), HasSubstr(R"("offer_id":"a\u007cb")"));
  EXPECT_EQ(std::ranges::count(Stored(), '|'), 1);
  const std::string good = Stored();

  auto& files = Platform::Get<IFiles>();
  // Around the good records stand one with a negative time, an empty one, one without a CRM and
  // one that breaks off. Starting the program is enough to drop them and rewrite the file.
  files.Write(StorePath(), R"({"crm":{"offer_id":"x"},"shownTime":-1}||{"shownTime":5}|)" + good + R"(|{"crm":{"off)");
  Take();
  StartProgram();
  EXPECT_EQ(Stored(), good);
  StartWithBoards();
  EXPECT_THAT(Take(), ElementsAre("a|b", "c"));

  // A full disk hides no offer.
  _stage.Platform().Files->Fail(ScriptedFiles::Action::Write, "crm_store");
  Push("d", kBanner, kHourly);
  EXPECT_THAT(Take(), ElementsAre("d"));
  // The failed write leaves the former content whole instead of a partial file.
  EXPECT_EQ(Stored(), good);
}

}  // namespace
}  // namespace qs::crm
