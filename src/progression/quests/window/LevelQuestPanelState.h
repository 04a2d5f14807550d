#pragma once
#include <boost/describe/enum.hpp>

// How a quest stands for whoever looks at it.
enum class LevelQuestPanelState { None, Uncompleted, Completed, Taken };
BOOST_DESCRIBE_ENUM(LevelQuestPanelState, None, Uncompleted, Completed, Taken)
