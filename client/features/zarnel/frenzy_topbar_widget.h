#pragma once

#include "client/gui/views/sub_view.h"

namespace qs::zarnel {

// What the top bar shows of a frenzy while that runs.
class FrenzyTopbarWidget : public views::SubView {};

}  // namespace qs::zarnel
