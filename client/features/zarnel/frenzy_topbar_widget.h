#pragma once

#include "client/gui/views/sub_view.h"

namespace qs::zarnel {

// The top bar's widget for a running frenzy.
class FrenzyTopbarWidget : public views::SubView {};

}  // namespace qs::zarnel
