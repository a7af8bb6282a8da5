#pragma once

#include "client/views/sub_view.h"

namespace qs::zarnel {

// What the top bar shows of a frenzy while that runs.
class FrenzyTopbarWidget : public views::SubView {};

}  // namespace qs::zarnel
