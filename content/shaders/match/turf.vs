#include "plate.vs"
