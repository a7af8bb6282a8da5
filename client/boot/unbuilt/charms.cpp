#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCharms({
    .Views = {"ShardsSummonDropRatesView"},
});

}  // namespace
}  // namespace qs::app
