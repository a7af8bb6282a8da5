/*
 * Tests the models that stand between the CRM service and the popups: when they start to listen,
 * which CRM is the current one and what a tile keeps. Items go in through the fake service, and
 * the results are read from their Reports, the values of the models and the number of change
 * events.
 */
#include "client/features/crm/routing/test/crm_routing_test.h"
#include "engine/graphics/texture.h"

namespace qs::crm {
namespace {

using CrmModelsTest = CrmRoutingTest;

TEST_F(CrmModelsTest, ListenOnceTheBackendSendsSettingsForCrms) {
  int faults = 0;
  service->InvocationError += [&](std::exception_ptr) { ++faults; };
  Initialise();
  Publish({});
  // A limit of 0 raises one fault and leaves the models deaf, so the early popup is missing from
  // the model and from the calls below.
  PublishCrmSettings(0);
  service->Deliver(Popup("early"));
  EXPECT_EQ(Get<ICrmModel>().Crm().Value(), nullptr);
  EXPECT_EQ(faults, 1) << "the service reports a wrong limit itself";

  PublishCrmSettings(10);
  // Sent twice on purpose. If the models subscribed again, each CRM below would be recorded as
  // received twice.
  PublishCrmSettings(10);
  EXPECT_FALSE(service->IsEnabled());
  const auto popup = Popup("a");
  service->Deliver(popup);
  service->Deliver(Tile("b"));
  EXPECT_EQ(Get<ICrmModel>().Crm().Value(), popup);
  EXPECT_TRUE(Get<ICrmTileModel>().ContainsAnyCrmForTile("offers"));
  EXPECT_THAT(neighbours->Calls, testing::ElementsAre("QS_Crm_Received_Vantor a CoinsCrmTarget",
                                                      "QS_Crm_Received_Vantor b CoinsCrmTarget"));
}

TEST_F(CrmModelsTest, TheCurrentCrmIsTheLastPopupThatTheInboxDoesNotShow) {
  Start();
  auto& model = Get<ICrmModel>();
  const auto shown = Popup("a");
  const auto waiting = Popup("b");
  service->Deliver(shown);
  // The fake inbox claims exactly this offer id, so the CRM before it stays current.
  service->Deliver(Popup("inbox"));
  EXPECT_EQ(model.Crm().Value(), shown);
  shown->Shown(CrmAction::Secondary);

  // A reset closes and drops a CRM that was already shown. One that still waits survives it, as
  // the next step shows, and goes only when the user changes, without any report.
  Composition::Reset(*container);
  EXPECT_EQ(shown->Reports, "shown+ closed+");
  EXPECT_EQ(model.Crm().Value(), nullptr);

  service->Deliver(waiting);
  Composition::Reset(*container);
  EXPECT_EQ(model.Crm().Value(), waiting);
  user->UserChanged();
  EXPECT_EQ(model.Crm().Value(), nullptr);
  EXPECT_EQ(waiting->Reports, "");

  const auto diamonds = Popup("c", R"("currency")");
  service->Deliver(diamonds);
  EXPECT_EQ(model.Crm().Value(), diamonds) << "the queue goes on only when somebody closes it";
}

TEST_F(CrmModelsTest, ATileStoresEachValidOfferOnceUpToItsLimit) {
  Start();
  auto& tiles = Get<ICrmTileModel>();
  int changes = 0;
  tiles.OnCrmStoreChanged += [&] { ++changes; };
  // Storing an offer reports it as shown, so a refused one has empty Reports.
  const auto deliver = [&](const Item& item) {
    service->Deliver(item);
    return item->Reports == "shown";
  };
  // Two pictures, of which the given one is unreadable: 0 is the tile's own and 1 is that of its
  // popup.
  const auto damaged = [](int picture) {
    const auto item = Tile("damaged", 2);
    item->Damage(picture);
    return item;
  };
  EXPECT_FALSE(deliver(Tile("a", 0))) << "no picture";
  EXPECT_FALSE(deliver(damaged(0)));
  EXPECT_FALSE(deliver(damaged(1)));
  // One report for each refusal so far, in order: no picture, first picture damaged, second
  // picture damaged.
  ASSERT_EQ(errors->Reports.size(), 3u);
  EXPECT_EQ(errors->Reports[0].Reported.Description, "CRM_TILE_TEXTURE_LOADING_ERROR");
  EXPECT_EQ(MessageOf(errors->Reports[0].Reported.Exception()), "Could not get bytes from CRM asset. crm: a");
  EXPECT_EQ(errors->Reports[2].Reported.Description, "CRM_TILE_SECONDARY_TEXTURE_LOADING_ERROR");

  EXPECT_FALSE(deliver(Tile("a", 1, "unknown")));
  const auto first = Tile("a", 2);
  // A refused offer is not lost: the service can offer it again, and it is stored once both the
  // features and the tiles are available.
  neighbours->AreFeaturesOn = false;
  EXPECT_FALSE(deliver(first));
  service->AskAgain();
  neighbours->AreFeaturesOn = true;
  neighbours->AreTilesKnown = false;  // during a soft restart
  service->AskAgain();
  EXPECT_EQ(changes, 0);

  neighbours->AreTilesKnown = true;
  service->AskAgain();
  EXPECT_EQ(first->Reports, "shown");
  // The tile has room for two. The second "a" is refused as a duplicate, "b" takes the last place
  // and "c" finds none, which makes two changes.
  EXPECT_FALSE(deliver(Tile("a")));
  EXPECT_TRUE(deliver(Tile("b")));
  EXPECT_FALSE(deliver(Tile("c"))) << "the tile is full";
  EXPECT_EQ(changes, 2);

  // A popup can still show the texture when the offer has left its tile.
  const auto texture = tiles.StoredCrms().at("offers")[0]->SecondaryTexture();
  tiles.RemoveCrmTile(*first);
  EXPECT_FALSE(texture->IsDestroyed());
  // Already removed, so the count stays at 3. The next withdrawal passes a new object and still
  // removes "b", because offers are matched by id.
  service->Withdraw(first);
  EXPECT_EQ(changes, 3);
  service->Withdraw(Tile("b"));
  EXPECT_FALSE(tiles.ContainsAnyCrmForTile("offers"));

  EXPECT_TRUE(deliver(Tile("c")));
  user->UserChanged();
  EXPECT_FALSE(tiles.ContainsAnyCrmForTile("offers"));
  // Withdrawing "b", storing "c" and changing the user add one change each to the 3 from before.
  EXPECT_EQ(changes, 6);
}

}  // namespace
}  // namespace qs::crm
