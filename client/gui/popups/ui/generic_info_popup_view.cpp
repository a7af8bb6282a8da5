/*
 * Turns clicks on the two buttons into the view's events, and fills in texts and buttons from a
 * configuration. It also registers a finishing step for the view's skeleton.
 */
#include "client/gui/popups/ui/generic_info_popup_view.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::popups {
namespace {

// Configure switches a button's whole object off, so the label has to be its child to disappear
// with it.
const bool kLabelsLieInTheirButtons = FinishSkeleton<GenericInfoPopupView>([](GenericInfoPopupView& view) {
  view.OkButtonText->Owner().SetParent(&view.OkButton->Owner());
  view.CancelButtonText->Owner().SetParent(&view.CancelButton->Owner());
});

}  // namespace

void GenericInfoPopupView::Initialize() {
  OkButton->Clicked += {this, [this] { OkClicked(); }};
  CancelButton->Clicked += {this, [this] { CloseClicked(); }};
}

void GenericInfoPopupView::Configure(const InfoPopupConfiguration& configuration) {
  TitleText->Translate(configuration.Title);
  MessageText->Translate(configuration.Message);
  OkButtonText->Translate(configuration.OkButtonText);
  CancelButtonText->Translate(configuration.CancelButtonText);
  OkButton->Owner().SetActive(configuration.HasOkButton);
  CancelButton->Owner().SetActive(configuration.HasCancelButton);
}

}  // namespace qs::popups
