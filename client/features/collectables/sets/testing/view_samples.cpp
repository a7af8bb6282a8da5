#include "client/features/collectables/testing/sample_collectables.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
