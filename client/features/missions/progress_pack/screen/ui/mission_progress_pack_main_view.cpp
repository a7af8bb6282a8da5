/*
 * Builds the payment tile of the progress pack's screen and connects it to the objectives list.
 * The tile comes from a VIP skin or from the default template, and its events are passed on so
 * that the list knows when a popup covers it. Close requests from the tile and from the list share
 * one handler.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_main_view.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/skins/feature_skin_asset_provider.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

using PaymentTileView = MissionProgressPackPaymentTileView;

// Returns a pointer into the object that skinned owns, so the caller must keep skinned alive while
// it uses the result. Null means that there is no skin, or that the skin lacks the tile component;
// only the latter is logged.
const PaymentTileView* FindSkin(skins::IFeatureSkinAssetProvider& skins, const PaymentTileView& original,
                                std::shared_ptr<GameObject>& skinned) {
  constexpr const char* kFeature = MissionProgressPackMainView::PaymentTileFeatureSkinName;
  if (!skins.TryGetSkinForAsset(kFeature, original.Name(), skinned) || !skinned) return nullptr;
  const auto* tile = skinned->Get<PaymentTileView>();
  if (!tile) Log::Warn(nullptr, "The skin {0} has no payment tile", kFeature);
  return tile;
}

}  // namespace

void MissionProgressPackMainView::Initialize() {
  BaseClosableView::Initialize();
  Objectives->CloseProgressPackViewInitiated += {this, &MissionProgressPackMainView::OnCloseViewInitiated};
}

void MissionProgressPackMainView::CreatePaymentTile(bool isVipPlayer, skins::IFeatureSkinAssetProvider& skins) {
  const PaymentTileView& original = DefaultPaymentTile.Original();
  // Declared outside the lookup so that the skin outlives the Instantiate call, which reads from
  // vipTile.
  std::shared_ptr<GameObject> skinned;
  const PaymentTileView* vipTile = isVipPlayer ? FindSkin(skins, original, skinned) : nullptr;
  PaymentTileView& tile = Instantiate(vipTile ? *vipTile : original, &PaymentTileContainer->Owner());
  _paymentTile = &tile;
  AddSubView(tile);
  tile.UpperPopupClosed += {this, &MissionProgressPackMainView::OnUpperPopupClosed};
  // Buying and claiming both count as opening a popup, which holds back the list's scrolling until
  // UpperPopupClosed.
  tile.BuyButtonClicked += {this, &MissionProgressPackMainView::OnUpperPopupOpened};
  tile.ClaimButtonClicked += {this, &MissionProgressPackMainView::OnUpperPopupOpened};
  tile.CloseProgressPackViewInitiated += {this, &MissionProgressPackMainView::OnCloseViewInitiated};
}

// Clamps at zero, so a time left of minus three seconds is shown as zero.
void MissionProgressPackMainView::UpdateTime(TimeSpan timeLeft) { Timer->SetTime(std::max(timeLeft, TimeSpan())); }

}  // namespace qs::missions
