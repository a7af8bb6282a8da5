/*
 * Shortens point values with translated unit letters, which need the application's localisation
 * manager.
 */
#include "client/core/utils/point_format_utils.h"

#include "base/format.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/unit_letters.h"

namespace qs::utils {
namespace {

std::string Translate(widgets::LocalizableKey key) {
  return ApplicationFacade::Instance().LocalizationManager->Translate(key);
}

}  // namespace

std::string TradePointFormatUtil::Format(std::int64_t value) {
  if (value < 100'000) return qs::Format("{0:N0}", value);
  // Integer division cuts and does not round: 250,999 becomes 250 thousands.
  if (value < 1'000'000) return qs::Format("{0}{1}", value / 1'000, Translate(kThousandsLetterKey));
  return qs::Format("{0}{1}", value / 1'000'000, Translate(kMillionsLetterKey));
}

std::string CollectablesSetItemPointUtil::Format(std::int64_t value, bool useShrinking) {
  if (!useShrinking || value < 1'000 || value % 100 != 0) return qs::Format("{0:N0}", value);
  // Only multiples of 100 get here, so the division loses nothing: 1,500 gives 15, then 1.5. An
  // even 2,000 is written without a decimal.
  return qs::Format("{0:#.#}{1}", static_cast<float>(value / 100) / 10, Translate(kThousandsLetterKey));
}

}  // namespace qs::utils
