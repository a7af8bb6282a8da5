/*
 * Checks how IShowCrmCommand picks a popup from the target, the delivery method and the number of
 * pictures, and how it ends a CRM that it cannot show. Show() runs the command and then plays the
 * part of the view manager by calling OnViewShown. The tests read the outcome from the recorded
 * view, the item's Reports and the recorded errors and events.
 */
#include "client/features/crm/show_crm_command.h"
#include "client/features/crm/routing/test/crm_routing_test.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/texture.h"

namespace qs::crm {
namespace {

using views::ViewDefinitions;

class ShowCrmCommandTest : public CrmRoutingTest {
 protected:
  // Returns whether the loading panel of a tapped tile would close: the popup is shown, or nothing opens.
  bool Show(const Item& item, std::shared_ptr<Texture> texture = nullptr) {
    bool hasEnded = false;
    // Both are cleared so that nothing from an earlier call is taken for a result of this one. If
    // no view opens, Options stays empty, and a true result can come only from the command itself.
    views->Opened = nullptr;
    views->Options = {};
    Get<ICrmModel>().SetTileCrm(item);
    container->Resolve<IShowCrmCommand>()->Execute(item, std::move(texture), [&] { hasEnded = true; });
    // The recording view manager keeps the options, so the test reports the view as shown in its
    // stead.
    views->Options.OnViewShown();
    return hasEnded;
  }
  std::shared_ptr<ICrmPayload> Payload() { return views->PayloadAs<std::shared_ptr<ICrmPayload>>(); }
};

TEST_F(ShowCrmCommandTest, OpensThePopupForTheTarget) {
  const std::pair<const char*, const views::CataloguedView&> cases[] = {
      {R"("coins")", ViewDefinitions::MultiTargetCrm},
      {R"("product")", ViewDefinitions::MultiTargetCrm},
      {R"("idfa_permission")", ViewDefinitions::MultiTargetCrm},
      {R"("product_catalog")", ViewDefinitions::CatalogCrm},
      {R"("facebook_connect")", ViewDefinitions::ConnectToFacebookPopup},
      {R"("user_provided_detail")", ViewDefinitions::UserDetailsCrm},
  };
  for (const auto& [target, popup] : cases) {
    SCOPED_TRACE(target);
    const auto item = Popup("a", target);
    EXPECT_TRUE(Show(item));
    EXPECT_TRUE(views->HasOpened(popup));
    EXPECT_EQ(Payload()->CrmItem(), item);
    // No texture was passed to Show, so this one is the CRM's own image.
    EXPECT_NE(Payload()->Texture(), nullptr);
    EXPECT_EQ(item->Reports, "shown+");
  }
}

TEST_F(ShowCrmCommandTest, GivesUpWhatItCannotShow) {
  const auto damaged = Popup("damaged");
  damaged->Damage(0);
  // The last argument is the number of pictures: this CRM has none and gets no texture from a tile
  // either.
  const auto variable = Crm("variable", R"("type": "variable_crm")", R"("product_catalog")", 0);
  const Item cases[] = {Popup("game", R"("game_category")"), damaged, variable};
  for (const auto& item : cases) {
    SCOPED_TRACE(item->OfferId());
    EXPECT_TRUE(Show(item));
    EXPECT_EQ(views->Opened, nullptr);
    EXPECT_EQ(item->Reports, "closed+");
    EXPECT_EQ(Get<ICrmModel>().Crm().Value(), nullptr);
    EXPECT_EQ(analytics->Events.back().ActionType, "show_crm_failed");
  }
  // Three items fail but two errors are reported: the game target is logged as discarded, while
  // the other two lack a texture.
  EXPECT_EQ(neighbours->Calls.front(), "QS_Crm_Discarded game GameCategoryCrmTarget");
  ASSERT_EQ(errors->Reports.size(), 2u);
  EXPECT_EQ(errors->Reports[0].Reported.Description, "CRM_TEXTURE_LOADING_ERROR");
  EXPECT_EQ(errors->Reports[1].Reported.Description, "VARIABLE_CRM_TEXTURE_LOADING_ERROR");

  neighbours->AreFeaturesOn = false;
  const auto item = Popup("off");
  EXPECT_TRUE(Show(item));
  EXPECT_EQ(item->Reports, "closed+");
  EXPECT_EQ(errors->Reports.size(), 2u) << "a feature that is off is no fault";
}

TEST_F(ShowCrmCommandTest, ATilesPopupShowsTheTextureOfTheTile) {
  const auto texture = Make<Texture>(1, 1);
  EXPECT_TRUE(Show(Tile("a", 0), texture));
  EXPECT_EQ(Payload()->Texture(), texture);

  // There is no popup for this target on a tile.
  const auto facebook = Crm("b", R"("type": "image_tile")", R"("facebook_connect")");
  EXPECT_TRUE(Show(facebook, texture));
  EXPECT_EQ(views->Opened, nullptr);
  EXPECT_EQ(facebook->Reports, "shown+");

  // Again a variable CRM without pictures, but the tile's texture makes up for that, so it is
  // passed on to its own model.
  EXPECT_TRUE(Show(Crm("c", R"("type": "tile_variable_crm")", R"("product_catalog")", 0), texture));
  EXPECT_EQ(neighbours->Calls.back(), "variable");
}

TEST_F(ShowCrmCommandTest, OnlyABannerWithTwoPicturesHasAPortraitPopup) {
  const char* banner = R"("type": "in_lobby_image_special_offer_banner")";
  // The cast holds because the fixture binds the fake manager. Portrait stays on for all three
  // cases, so the differences come from the CRMs: a banner with two pictures gets the portrait
  // view, a banner with one or an image_popup with two does not.
  static_cast<views::FakeOrientationManager&>(Get<views::IQuellstarOrientationManager>()).Portrait = true;
  Show(Crm("a", banner, R"("product_catalog")", 2));
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::CatalogCrmPortrait));
  Show(Crm("a", banner, R"("coins")", 1));
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::MultiTargetCrm));
  Show(Crm("a", R"("type": "image_popup")", R"("coins")", 2));
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::MultiTargetCrm));
}

}  // namespace
}  // namespace qs::crm
