/*
 * Decides which wheel screen to open, if any. Open begins loading the catalogue, waits a moment
 * for the server, refreshes the player's items, and then chooses: a free spin leads to the spin
 * screen, otherwise an available catalogue leads to the shop. In several cases it ends without
 * opening a screen, such as when the wheel is disabled or the refresh fails.
 */
#include "client/features/zarnel/wheel/impl/open_zarnel_wheel_command.h"

#include <utility>

#include "api/bonuses/records.h"
#include "base/log/log.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_model.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_shop_view_payload.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_store_model.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "engine/waits.h"

namespace qs::zarnel {
namespace {

constexpr TimeSpan kWaitForServerToAwardFreeItem{2 * TimeSpan::kTicksPerSecond};

}  // namespace

void OpenZarnelWheelCommand::Execute(std::string bonusSubType, std::string sourceLocation, bool isRetriggered) {
  Spawn(Open(std::move(bonusSubType), std::move(sourceLocation), isRetriggered, Token()));
}

Task<> OpenZarnelWheelCommand::Open(std::string bonusSubType, std::string sourceLocation, bool isRetriggered,
                                    CancellationToken token) {
  // With multiple catalogues, the tags select what to load, so a subtype without tags has nothing
  // to offer and opens nothing.
  if (_wheel.IsMultipleCatalogsEnabled() && _bonuses.GetTags(bonusSubType).empty()) co_return;
  // Kept as a task so that only the shop path has to wait for it; a free spin opens without the
  // catalogue.
  const Task<> catalog = LoadCatalog(bonusSubType, token);
  // Lives until the coroutine ends, so the loading state is also released on the early returns and
  // on exceptions.
  const views::LoadingProcess loading(_interactions, false);
  // The wait comes before the refresh. Done the other way round, the refresh could miss a free
  // item that the server is still awarding, and the player would be sent to the shop.
  co_await Delay(kWaitForServerToAwardFreeItem, token);
  try {
    co_await _wheel.RefreshAllocatedItems();
  } catch (...) {
    const auto failure = std::current_exception();
    // A failure after cancellation is dropped silently, as nobody is waiting for the screen any
    // more.
    if (token.IsCancelled()) co_return;
    Log::Debug(this, "refreshing allocated items model failed:  " + MessageOf(failure));
    _errors.Report(errors::Error::GenericError().CloneWithException(failure));
    co_return;
  }
  // The refresh does not take the token, so a cancellation during it has to be noticed here.
  token.ThrowIfCancelled();
  if (!_wheel.IsZarnelWheelEnabled()) co_return;

  if (_wheel.IsFreeSpinAvailable(bonusSubType)) {
    const auto bonus = _wheel.GetBonus(bonusSubType);
    co_await _viewManager.OpenViewAsync(ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(bonus),
                                        views::Payload(ZarnelWheelSpinViewPayload{bonusSubType, sourceLocation}),
                                        token);
    co_return ScreenOpened();
  }
  if (_wheel.IsMultipleCatalogsEnabled()) {
    // LoadCatalog catches a failed reload itself, so control still reaches the availability check
    // below. With a single catalogue there is no wait, and that check judges whatever is loaded by
    // then.
    co_await catalog;
    token.ThrowIfCancelled();
  }
  if (!_wheel.IsSpinCatalogAvailable(bonusSubType)) co_return;
  const auto bonus = _wheel.GetBonus(bonusSubType);
  co_await _viewManager.OpenViewAsync(
      ZarnelWheelExtensions::GetZarnelWheelShopDefinitionWithThemeCode(bonus),
      views::Payload(ZarnelWheelShopViewPayload{bonus, _wheel.GetStoreProduct(bonus), sourceLocation, isRetriggered}),
      token);
  ScreenOpened();
}

// After a failure, the store still sells what was loaded earlier.
Task<> OpenZarnelWheelCommand::LoadCatalog(std::string bonusSubType, CancellationToken token) {
  std::vector<std::string> tags;
  if (_wheel.IsMultipleCatalogsEnabled()) tags = _bonuses.GetTags(bonusSubType);
  try {
    co_await _store.ReloadCatalog(std::move(tags), token);
  } catch (...) {
    // With a free spin at hand the shop is not needed, so the player is not bothered with a
    // payment error.
    if (token.IsCancelled() || _wheel.IsFreeSpinAvailable(bonusSubType)) co_return;
    _errors.Report(errors::PaymentError::LoadCatalog().CloneWithException(std::current_exception()));
  }
}

}  // namespace qs::zarnel
