/*
 * Recognises one backend refusal by rethrowing a stored exception and comparing its error code.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"

#include "client/core/network/api_exception.h"

namespace qs::jackpot_tower {

bool JackpotTowerServerExceptions::IsTowerNotFoundException(const std::exception_ptr& failure) {
  static constexpr int kTowerNotFound = 17000;
  // Rethrowing a null pointer is undefined, so a missing failure is answered first.
  if (!failure) return false;
  try {
    std::rethrow_exception(failure);
  } catch (const network::ApiException& refusal) {
    return refusal.ErrorCode == kTowerNotFound;
  } catch (...) {
    // Failures of other types end here and count as a no, so the caller gets an answer and not an
    // exception.
    return false;
  }
}

}  // namespace qs::jackpot_tower
