#pragma once

#include <string_view>
#include <vector>

#include "client/core/wiring/loading_order.h"

namespace qs::app {

// What a feature fetches again after the client has missed something: see ICatchUp. The route is that of the fetch, so
// that a failed one is repeated. A feature defines its steps in its installer's .cpp.
//
//   const app::CatchUpStep kCatchUp{"/missions", preloader::With<IMissionsModel>(&IMissionsModel::GetMissions)};
class CatchUpStep {
 public:
  CatchUpStep(std::string_view route, preloader::LoadingWork work);

  struct Step {
    std::string_view Route;
    preloader::LoadingWork Work;
  };
  // Ordered by route.
  static const std::vector<Step>& All();
};

}  // namespace qs::app
