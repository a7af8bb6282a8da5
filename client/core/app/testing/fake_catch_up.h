#pragma once

#include "client/core/app/catch_up.h"

namespace qs::app {

// An ICatchUp that does nothing, for a test that overrides what it wants to know of.
struct FakeCatchUp : ICatchUp {
  void FetchEverything() override {}
  void Fetch(std::string_view) override {}
  void FetchItems() override {}
  void ShowBalances() override {}
};

}  // namespace qs::app
