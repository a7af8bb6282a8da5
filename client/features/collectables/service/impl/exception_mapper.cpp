/*
 * Turns a refusal from the backend into the exception type that belongs to its error code, so that
 * callers can tell failures apart by type. A constant table pairs each known code with a function
 * that builds the exception, and GetException searches it after resetting the store if the code
 * calls for that. A failure that is not an ApiException, or whose code has no entry, comes back as
 * it was.
 */
#include "client/features/collectables/service/exception_mapper.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/service/collectables_exceptions.h"

namespace qs::collectables {
namespace {

struct MappedCode {
  int Code;
  std::exception_ptr (*Make)(const std::string& message, std::exception_ptr refusal);
};

// The code is a template argument because it selects the exception type. The lambda captures
// nothing, so it converts to the plain function pointer in MappedCode and the table can stay
// constexpr.
template <int kCode>
constexpr MappedCode Map() {
  return {kCode, [](const std::string& message, std::exception_ptr refusal) {
            return std::make_exception_ptr(CollectablesExceptionOf<kCode>(message, std::move(refusal)));
          }};
}

constexpr MappedCode kMappedCodes[] = {
    Map<ServerErrorCodes::FeatureDisabled>(),
    Map<ServerErrorCodes::NoActiveSeason>(),
    Map<ServerErrorCodes::AlbumNotFound>(),
    Map<ServerErrorCodes::TradingDisabledForAlbum>(),
    Map<ServerErrorCodes::NoBoxOpenAvailable>(),
    Map<ServerErrorCodes::DuplicateBalanceUpdateFail>(),
    Map<ServerErrorCodes::ItemsCollectionFailed>(),
    Map<ServerErrorCodes::NoBoxTierAvailableForTrading>(),
    Map<ServerErrorCodes::NoBoxOrRewardAvailableForTrading>(),
    Map<ServerErrorCodes::FailedToAssignReward>(),
    Map<ServerErrorCodes::TradingOnTimeout>(),
    Map<ServerErrorCodes::AlbumNotActive>(),
    Map<ServerErrorCodes::UserItemCollectFailed>(),
    Map<ServerErrorCodes::AnotherTradeInProgress>(),
    Map<ServerErrorCodes::InsufficientTradingBalance>(),
    Map<ServerErrorCodes::AlbumNotStartedForUser>(),
    Map<ServerErrorCodes::ItemsSetWasNotFound>(),
    Map<ServerErrorCodes::ReplayableLimitReached>(),
    Map<ServerErrorCodes::AlbumIsNotFinished>(),
    Map<ServerErrorCodes::ItemsSetIsNotReplayable>(),
    Map<ServerErrorCodes::ItemsSetIsNotCompleted>(),
    Map<ServerErrorCodes::ItemsSetIsNotUsersCurrentSet>(),
};

}  // namespace

std::exception_ptr ExceptionMapper::GetException(CollectablesManager& store, std::exception_ptr failure) {
  const auto* const refusal = As<network::ApiException>(failure);
  if (!refusal) return failure;
  const int code = refusal->ErrorCode;
  // Depends on the numeric order of the codes: whatever lies from FeatureDisabled to AlbumNotFound
  // empties the store, even a code without an entry in the table. So 702 drops the albums, while
  // 705 keeps them.
  if (code >= ServerErrorCodes::FeatureDisabled && code <= ServerErrorCodes::AlbumNotFound) store.DoReset();
  Log::Info(nullptr, "Collectables Error received. Code: {0}, Message: {1}", code, refusal->Message());
  const auto* const mapped = std::ranges::find(kMappedCodes, code, &MappedCode::Code);
  // The first failure goes along as an argument, so the typed exception is built with the refusal
  // it stands for.
  return mapped == std::end(kMappedCodes) ? failure : mapped->Make(refusal->Message(), failure);
}

}  // namespace qs::collectables
