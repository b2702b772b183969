#include "habits.h"
void kx::month::keepCompany(Player&){}
