/*
 * Decides a refused request by the balance.
 */
#include "client/features/slots/player/round_confirmation.h"

#include <exception>
#include <utility>

#include "client/core/network/api_exception.h"
#include "client/features/account/user_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::slots {

Task<> RoundConfirmation::Confirm(Task<> request, std::int64_t coins) {
  // Taken before the first await: from 1000, a bet with `coins` of -50 must leave 950.
  const std::int64_t expected = _wallet->ServerBalance().Value() + coins;
  std::exception_ptr refusal;
  try {
    co_return co_await request;
  } catch (const network::ApiException& failure) {
    if (!failure.IsOfRepeatedRequest) throw;
    refusal = std::current_exception();
  }
  // Awaited out here because C++ forbids co_await in a handler; `refusal` keeps the error.
  co_await _user->RefreshUser(true, false);
  if (_wallet->ServerBalance().Value() != expected) std::rethrow_exception(refusal);
}

}  // namespace qs::slots
