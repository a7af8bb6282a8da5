#include "sandbox/backend/crm.h"

#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class CrmJourney : public Journey {};

TEST_F(CrmJourney, ShowsEachKindOfPopupUntilThePlayerClosesIt) {
  const struct {
    const char* OfferId;
    const views::CataloguedView& View;
  } cases[] = {
      {"welcome", ViewDefinitions::MultiTargetCrm},          {"choice", ViewDefinitions::MultiTargetCrm},
      {"product", ViewDefinitions::MultiTargetCrm},          {"catalog", ViewDefinitions::CatalogCrm},
      {"variable", ViewDefinitions::VariableCatalogCrm},     {"details", ViewDefinitions::UserDetailsCrm},
      {"facebook", ViewDefinitions::ConnectToFacebookPopup},
  };
  StartToLobby();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.OfferId);
    AnnounceFile(std::string("pushes/crm_") + each.OfferId + ".json");
    _stage.WaitForView(*each.View);
    Tap(each.View->LandscapeAssetPath + "/_closeButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
    _stage.Wait(2);
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(each.OfferId), ElementsAre("shown", "closed"));
  }
}

TEST_F(CrmJourney, PaysWhatAClickAwards) {
  StartToLobby();
  AnnounceFile("pushes/crm_rewards.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("rewards"), ElementsAre("shown", "clicked"));
}

}  // namespace
}  // namespace qs::sandbox
