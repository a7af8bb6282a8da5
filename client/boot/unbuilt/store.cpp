#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kStore({
    .Bindings = {"DripPackageModel"},
    .LoadingSteps = {"DripPackageModel"},
});

}  // namespace
}  // namespace qs::app
