/*
 * Collects the catch-up steps that features register during program load, sorted by route.
 */
#include "client/core/wiring/catch_up_step.h"

#include <algorithm>
#include <utility>

namespace qs::app {
namespace {

std::vector<CatchUpStep::Step>& Steps() {
  // Built on first use, so that it exists whichever file registers first.
  static std::vector<CatchUpStep::Step> steps;
  return steps;
}

}  // namespace

CatchUpStep::CatchUpStep(std::string_view route, preloader::LoadingWork work) {
  // Steps with equal routes keep their order of registration.
  const auto place = std::ranges::upper_bound(Steps(), route, {}, &Step::Route);
  Steps().insert(place, {route, std::move(work)});
}

const std::vector<CatchUpStep::Step>& CatchUpStep::All() { return Steps(); }

}  // namespace qs::app
