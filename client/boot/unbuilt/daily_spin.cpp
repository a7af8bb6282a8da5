#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kDailySpin({
    .Views = {"DailySupremeSpinView"},
});

}  // namespace
}  // namespace qs::app
