/*
 * Opens the popup of a CRM, or ends the CRM when that cannot be done. The delivery kind decides
 * the path: variable CRMs go to their own model, and the others get a view that depends on their
 * target. Both paths give up before they open anything or touch the callback, which lets Execute
 * close the item and run the callback itself.
 */
#include "client/features/crm/routing/impl/show_crm_command.h"

#include <utility>

#include "api/crm/records.h"
#include "base/text.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_interaction_utility.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"
#include "client/features/crm/popups/crm_payload.h"
#include "client/features/crm/routing/impl/crm_texture_reader.h"
#include "client/features/crm/variable_crm_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/texture.h"

namespace qs::crm {
namespace {

// Null for a target that has no popup.
std::shared_ptr<const views::ViewDefinition> PopupFor(CrmTargetKind target, bool isPortrait) {
  using enum CrmTargetKind;
  using views::ViewDefinitions;
  // A kind that is not listed ends at the default, so its CRM is closed instead of shown. The last
  // two popups have one layout each, and isPortrait makes no difference to them.
  switch (target) {
    case Blank:
    case Url:
    case Product:
    case Game:
    case AllocatedItem:
    case Coins:
    case Badge:
    case Shop:
    case ZarnelPoints:
    case Gems:
    case GameUi:
    case Multiple:
    case DisplayAd:
    case AppTrackingPermission:
    case LiveOpsCollectible:
    case RewardPack:
      return isPortrait ? ViewDefinitions::MultiTargetCrmPortrait : ViewDefinitions::MultiTargetCrm;
    case Catalog:
      return isPortrait ? ViewDefinitions::CatalogCrmPortrait : ViewDefinitions::CatalogCrm;
    case FacebookConnect:
      return ViewDefinitions::ConnectToFacebookPopup;
    case UserProvidedDetail:
      return ViewDefinitions::UserDetailsCrm;
    default:
      return nullptr;
  }
}

bool IsVariable(CrmDeliveryKind delivery) {
  using enum CrmDeliveryKind;
  return delivery == Variable || delivery == BannerVariable || delivery == TileVariable;
}

// The cast gives null for other delivery methods, and a URL of nothing but spaces counts as no
// picture.
bool HasPopupPicture(const ICrmItem& item) {
  const auto popup = std::dynamic_pointer_cast<api::crm::ICrmImagePopupDeliveryMethod>(item.DeliveryMethod());
  return popup && !Trim(popup->Url).empty();
}

}  // namespace

// The parameter shares ownership of the item, so its CRM can still be named for the recording
// after the model has let go of it.
void CloseCrmOnFailureCommand::Execute(std::shared_ptr<ICrmItem> item) {
  item->Closed(CrmAction::Secondary);
  _crmModel.ClearCrm();
  _analytics.LogCrmDiscarded();
  _interactions.StartRecording(CrmInteractionUtility::CreateInteractionName("QS_Crm_Discarded", *item->Crm()));
}

void ShowCrmCommand::Execute(std::shared_ptr<ICrmItem> item, std::shared_ptr<Texture> secondaryTexture, Action onShow) {
  // Only one branch runs, so the texture is moved once. The callback is passed by reference
  // because the failure path below still needs it.
  const bool isOpen = IsVariable(KindOf(item->DeliveryMethod()))
                          ? TryShowVariableCrm(item, std::move(secondaryTexture), onShow)
                          : TryShowPopup(item, std::move(secondaryTexture), onShow);
  if (isOpen) return;
  _close.Execute(std::move(item));
  // Also runs on failure, so that a caller that waits for the popup, for instance behind a loading
  // screen, is released.
  onShow();
}

bool ShowCrmCommand::TryShowPopup(const std::shared_ptr<ICrmItem>& item, std::shared_ptr<Texture> texture,
                                  const Action& onShow) {
  const auto target = item->Target();
  // Only banners have a second picture for portrait games. That of a tile is for its popup.
  const bool isPortrait = CrmTextureReader::HasSecondaryTexture(*item) && _orientation.IsInPortraitGame() &&
                          KindOf(item->DeliveryMethod()) == CrmDeliveryKind::InLobbyImageSpecialOfferBanner;
  // The same flag picks the layout here and the picture below, so the two match.
  const auto popup = PopupFor(KindOf(target), isPortrait);
  if (!popup || !_availability.IsValid(target)) return false;
  // A texture from the caller is used as it is. Otherwise a banner with a second picture reads
  // that one in a portrait game, while a tile with two pictures reads its first.
  if (!texture) {
    texture = CrmTextureReader::Read(*item, isPortrait ? kSecondaryTexture : kPrimaryTexture,
                                     errors::CrmError::TextureLoadingError, _errorReporter);
    if (!texture) return false;
  }
  std::shared_ptr<ICrmPayload> payload;  // ends the CRM if its popup fails to open, but not before it counts as shown
  // Example: a Facebook target whose popup URL is blank gets no view and no payload, yet the
  // method returns true and the CRM is not closed as a failure.
  if (KindOf(target) == CrmTargetKind::FacebookConnect && !HasPopupPicture(*item)) {
    onShow();  // nothing opens, but the CRM counts as shown
  } else {
    payload = _container.Create<CrmPayload>(item, std::move(texture));
    _viewManager.OpenView(popup, {.Payload = views::Payload(payload), .OnViewShown = onShow});
  }
  item->Shown(CrmAction::Secondary);
  return true;
}

bool ShowCrmCommand::TryShowVariableCrm(const std::shared_ptr<ICrmItem>& item, std::shared_ptr<Texture> texture,
                                        const Action& onShow) {
  if (!texture) {
    texture =
        CrmTextureReader::Read(*item, kPrimaryTexture, errors::VariableCrmError::TextureLoadingError, _errorReporter);
    if (!texture) return false;
  }
  // The payload carries the item, and the model decides when the callback runs. Unlike
  // TryShowPopup, this method does not report the item as shown.
  _variableCrms.ShowCrm(_container.Create<CrmPayload>(item, std::move(texture)), onShow);
  return true;
}

}  // namespace qs::crm
