import { Pipe, type PipeTransform } from '@angular/core';
import { inThousands } from '@app/core/money';

/**
 * An amount in dollars: "$999.50", from a thousand on in whole thousands, "$85K". For templates; what shows amounts
 * at present puts its texts together in code, with `inThousands`.
 */
@Pipe({ name: 'currencyInThousands' })
export class ThousandMaskPipe implements PipeTransform {
  transform(amount: number | string | null | undefined): string {
    return inThousands(amount);
  }
}
