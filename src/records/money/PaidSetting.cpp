/*
 * Provides the instantiations that the header declares extern, one for each.
 */
#include "records/money/PaidSetting.h"

namespace game {

template class ObservableValue<bool>;
template class ObservableValue<int>;
template class ObservableValue<float>;

}
