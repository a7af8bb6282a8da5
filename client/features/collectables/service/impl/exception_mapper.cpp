#include "client/features/collectables/service/exception_mapper.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/service/collectables_exceptions.h"

namespace qs::collectables {
namespace {

using Codes = ServerErrorCodes;

struct MappedCode {
  int Code;
  std::exception_ptr (*Make)(const std::string& message, std::exception_ptr refusal);
};

template <int kCode>
constexpr MappedCode Map() {
  return {kCode, [](const std::string& message, std::exception_ptr refusal) {
            return std::make_exception_ptr(CollectablesExceptionOf<kCode>(message, std::move(refusal)));
          }};
}

constexpr MappedCode kMappedCodes[] = {
    Map<Codes::FeatureDisabled>(),
    Map<Codes::NoActiveSeason>(),
    Map<Codes::AlbumNotFound>(),
    Map<Codes::TradingDisabledForAlbum>(),
    Map<Codes::NoBoxOpenAvailable>(),
    Map<Codes::DuplicateBalanceUpdateFail>(),
    Map<Codes::ItemsCollectionFailed>(),
    Map<Codes::NoBoxTierAvailableForTrading>(),
    Map<Codes::NoBoxOrRewardAvailableForTrading>(),
    Map<Codes::FailedToAssignReward>(),
    Map<Codes::TradingOnTimeout>(),
    Map<Codes::AlbumNotActive>(),
    Map<Codes::UserItemCollectFailed>(),
    Map<Codes::AnotherTradeInProgress>(),
    Map<Codes::InsufficientTradingBalance>(),
    Map<Codes::AlbumNotStartedForUser>(),
    Map<Codes::ItemsSetWasNotFound>(),
    Map<Codes::ReplayableLimitReached>(),
    Map<Codes::AlbumIsNotFinished>(),
    Map<Codes::ItemsSetIsNotReplayable>(),
    Map<Codes::ItemsSetIsNotCompleted>(),
    Map<Codes::ItemsSetIsNotUsersCurrentSet>(),
};

}  // namespace

std::exception_ptr ExceptionMapper::GetException(CollectablesManager& store, std::exception_ptr failure) {
  const auto* const refusal = As<network::ApiException>(failure);
  if (!refusal) return failure;
  const int code = refusal->ErrorCode;
  if (code >= Codes::FeatureDisabled && code <= Codes::AlbumNotFound) store.DoReset();
  Log::Info(nullptr, "Collectables Error received. Code: {0}, Message: {1}", code, refusal->Message());
  const auto* const mapped = std::ranges::find(kMappedCodes, code, &MappedCode::Code);
  return mapped == std::end(kMappedCodes) ? failure : mapped->Make(refusal->Message(), failure);
}

}  // namespace qs::collectables
