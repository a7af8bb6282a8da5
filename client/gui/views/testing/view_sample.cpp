/*
 * Keeps one sample per catalogued view, keyed by the view's address, and prepares the client
 * before building the payload.
 */
#include "client/gui/views/testing/view_sample.h"

#include <map>

namespace qs::views {
namespace {

ViewSample& SampleOf(const CataloguedView& view) {
  // Built on first use, so registrations during static initialisation can rely on it.
  static std::map<const CataloguedView*, ViewSample> samples;
  // An unregistered view gets the default sample, with a null payload.
  return samples[&view];
}

}  // namespace

bool ViewSample::Add(const CataloguedView& view, ViewSample sample) {
  SampleOf(view) = std::move(sample);
  return true;
}

std::shared_ptr<IPayloadInjector> ViewSample::PayloadOf(const CataloguedView& view, Container& client) {
  const ViewSample& sample = SampleOf(view);
  sample.Prepare(client);
  return sample.Payload();
}

}  // namespace qs::views
