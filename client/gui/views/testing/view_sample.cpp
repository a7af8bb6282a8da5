#include "client/gui/views/testing/view_sample.h"

#include <map>

namespace qs::views {
namespace {

ViewSample& SampleOf(const CataloguedView& view) {
  static std::map<const CataloguedView*, ViewSample> samples;
  return samples[&view];
}

}  // namespace

bool ViewSample::Add(const CataloguedView& view, ViewSample sample) {
  SampleOf(view) = std::move(sample);
  return true;
}

const ViewSample& ViewSample::Of(const CataloguedView& view) { return SampleOf(view); }

}  // namespace qs::views
